/*
 * Gives a text only for quests that are always open; others yield an empty string.
 */
using Vexal.UI;
static class OpenTimeText { public static string ToOpenTimeString(this DailyQuestOpenTime opens) => opens.always ? Language.Get("DailyQuest_NoTimeLimit") : ""; }
