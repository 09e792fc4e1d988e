#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Analytics {

/// What can be counted. data/analytics/Events.json5 tells what each is called outside.
ENUM(AnalyticsEventType,
     Disabled = 0, Played10Seconds, SessionStart, RetentionDay0 = 4, RetentionDay1, RetentionDay7, RetentionDay30,
     RetentionUserReturn, InAppOpen, PayingUser, InAppBuy, AdsFSStart, AdsRWStart, AdsRWCallback, QuestStart,
     TimeInGame20s, TimeInGame1m, TimeInGame5m, TimeInGame15m, TimeInGame30m, TimeInGame1h, TimeInGame2h, TimeInGame8h,
     TimeInGame24h, TimeInGame48h, TimeInGame2m, TimeInGame3m, TimeInGame10m = 29, GamePlayStatus, FNormal020 = 40,
     FNormal20p = 50, FPS = 55, AudienceNumber = 60, TutorialStageStarted, TutorialStageSkiped, TutorialFinished,
     ShopOpen = 70, TrackingCommon = 80, TrackingCommonTotal = 90, QuestDone = 100, TrackingKill,
     TrackingKillTotal = 110, TrackingSpend = 120, TrackingSpendTotal = 130, TrackingAds = 140, TrackingAdsTotal = 150,
     GhettoReputation10Min = 180, GhettoReputation15Min, GhettoReputation30Min, GhettoReputation1Hour, LootBoxReceived,
     LootBoxOpen, IAPBuyFast = 200, IAPForTimerSkip, IAPForBuyItem, IAPForBuyCnsmbls, IAPForBuild,
     UsePropertyBuilding1 = 220, UsePropertyBuilding3, UsePropertyBuilding5 = 225, OnePropertyBuildingGhetto = 240,
     OnePropertyBuildingBeach, OnePropertyBuildingElite, OnePropertyBuildingDesert, OneMecanicBuildingGhetto,
     OneMecanicBuildingBeach, OneMecanicBuildingElite, OneMecanicBuildingDesert, AllPropertyBuildingGhetto = 260,
     AllPropertyBuildingBeach, AllPropertyBuildingElite, AllPropertyBuildingDesert, AllMecanicBuildingGhetto,
     AllMecanicBuildingBeach, AllMecanicBuildingElite, AllMecanicBuildingDesert, OneUpgradeWeapon = 300,
     FullUpgradeWeapon, BuyOneWeapon = 350, BuyAllWeapon, BuyOneVehicle = 355, BuyAllVehicle, BuyOneClothe = 360,
     BuyAllClothe, AdsIgNoFll = 370, AdsIgShow, PlcIgShow, AdImpression = 380, RateUs = 390)

}  // namespace Vontra::Zan::Global::Analytics
