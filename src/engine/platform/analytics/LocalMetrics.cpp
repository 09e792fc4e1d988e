/*
 * Passes each advert's revenue to the metrics file as one event, with all six fields, while
 * sending is switched on.
 */
#include "engine/platform/analytics/LocalMetrics.h"

namespace engine {

void LocalMetrics::ReportAdRevenue(const AdRevenue& revenue) {
    file.Add("ad revenue", {{"amount", revenue.amount},
                            {"currency", revenue.currency},
                            {"unit", revenue.unit},
                            {"type", revenue.type},
                            {"precision", revenue.precision},
                            {"network", revenue.network}});
}

}  // namespace engine
