#pragma once

#include <atomic>
#include <memory>
#include <optional>
#include <type_traits>

namespace engine {

class Time;

/// A thread of its own for work that may block, one job after the other. All functions are for the main thread.
///
///     worker.Run([request, &http] { return http.Send(request); },
///                [this](const HttpResponse& response) { Show(response.body); });
///
/// The first function runs on the worker's thread and must not touch the game, nor hold a Ref; the second gets its
/// result in a later Poll. A job that throws is logged and has no answer.
class Worker {
public:
    /// In simulated time each answer comes this long after its request, and Poll waits for a machine that is slower.
    static constexpr int AnswerFrames = 6;

    /// Without a clock answers come as soon as they are there.
    explicit Worker(const Time* time = nullptr);
    /// Drops the jobs that wait and joins the thread after the one that runs.
    ~Worker();
    Worker(const Worker&) = delete;

    /// Jobs of the lowest queue go first.
    template <class Work, class Answer>
    void Run(Work work, Answer answer, int queue = 0) {
        Add(std::make_unique<JobOf<Work, Answer>>(std::move(work), std::move(answer)), queue);
    }
    template <class Work>
    void Run(Work work) {
        Run([work = std::move(work)]() mutable { work(); }, [] {});
    }
    /// Forgets the jobs of one queue: those that have begun end as they will, but none is answered any more.
    void Drop(int queue);

    /// Gives the answers that are due. Once a frame.
    void Poll();
    /// Returns when all jobs are done; their answers come with the next Poll, also in simulated time.
    void Finish();

    /// True from the destructor's start on, so that long jobs can end early.
    const std::atomic<bool>& IsStopping() const;

private:
    struct Job {
        virtual ~Job() = default;
        virtual void Work() = 0;
        virtual void Answer() = 0;
    };
    template <class WorkFunction, class AnswerFunction>
    struct JobOf final : Job {
        using Result = std::invoke_result_t<WorkFunction&>;

        JobOf(WorkFunction work, AnswerFunction answer) : work(std::move(work)), answer(std::move(answer)) {}
        void Work() override {
            if constexpr (std::is_void_v<Result>) {
                work();
            } else {
                result = work();
            }
        }
        void Answer() override {
            if constexpr (std::is_void_v<Result>) {
                answer();
            } else {
                answer(*result);
            }
        }

        WorkFunction work;
        AnswerFunction answer;
        std::conditional_t<std::is_void_v<Result>, bool, std::optional<Result>> result{};
    };
    struct State;

    void Add(std::unique_ptr<Job> job, int queue);

    const std::unique_ptr<State> state;
};

}  // namespace engine
