using System.Reflection;

namespace Vantor.SDK;

/// <summary>The names of the events that the game reports. A value converts to its text by itself.</summary>
public class StatEvent : CustomEnum<string>
{
    public static readonly StatEvent
        PAYMENT = new("PAYMENT"),
        WOODS_LEVEL = new("WOODS_LEVEL"),
        UP_REACHED = new("UP_REACHED"),
        UP_BOUGHT = new("UP_BOUGHT"),
        ROOM_PICK = new("ROOM_PICK"),
        ROOM_UNLOCK = new("ROOM_UNLOCK"),
        ROOM_OPEN_FIRST = new("ROOM_OPEN_FIRST"),
        ROOM_GIFT_1 = new("ROOM_GIFT_1"),
        ROOM_GIFT_2 = new("ROOM_GIFT_2"),
        ROOM_GIFT_3 = new("ROOM_GIFT_3"),
        GEM = new("GEM"),
        BANNER_SHOW = new("BANNER_SHOW"),
        BANNER_STORE = new("BANNER_STORE"),
        BANNER_INSTALL = new("BANNER_INSTALL"),
        BANNER_GAME = new("BANNER_GAME"),
        ICON_SHOW = new("ICON_SHOW"),
        ICON_STORE = new("ICON_STORE"),
        ICON_INSTALL = new("ICON_INSTALL"),
        ICON_GAME = new("ICON_GAME"),
        GAME_LOAD_MANUAL = new("GAME_LOAD_MANUAL"),
        GAME_LOAD_AUTO = new("GAME_LOAD_AUTO"),
        FIRST = new("FIRST"),
        LOGIN = new("LOGIN"),
        AD = new("AD"),
        AD_TRACK = new("AD_TRACK"),
        AD_NO_TRACK = new("AD_NO_TRACK"),
        REVENUE = new("REVENUE"),
        AD_REVENUE_D0_EARLY = new("AD_REVENUE_D0_EARLY"),
        AD_REVENUE_D0 = new("AD_REVENUE_D0"),
        AD_REVENUE_D1 = new("AD_REVENUE_D1"),
        AD_REVENUE_D3 = new("AD_REVENUE_D3"),
        AD_REVENUE_D7 = new("AD_REVENUE_D7"),
        MAIN_QUEST_COMPLETE = new("MAIN_QUEST_COMPLETE"),
        SECONDARY_QUEST_COMPLETE = new("SECONDARY_QUEST_COMPLETE"),
        SEASONAL_QUEST_COMPLETE = new("SEASONAL_QUEST_COMPLETE"),
        DEFAULT_QUEST_COMPLETE = new("DEFAULT_QUEST_COMPLETE"),
        HOME_QUEST_COMPLETE = new("HOME_QUEST_COMPLETE"),
        TUTORIAL_QUEST_COMPLETE = new("TUTORIAL_QUEST_COMPLETE"),
        EXPEDITION_QUEST_COMPLETE = new("EXPEDITION_QUEST_COMPLETE"),
        EVENT_QUEST_COMPLETE = new("EVENT_QUEST_COMPLETE"),
        // A free-form event: its first parameter is its real name.
        EVENT = new("EVENT"),
        LEVEL = new("LEVEL"),
        PRELOAD = new("PRELOAD_STARTED"),
        PRELOAD_COMPLETED = new("PRELOAD_COMPLETED");

    public StatEvent() { }
    public StatEvent(string value) : base(value) { }

    /// <summary>Whether a member of exactly that name is declared. It compares member names, not texts.</summary>
    public static bool HasStatEvent(string name) => name != null && typeof(StatEvent).GetField(name, BindingFlags.Public | BindingFlags.Static) != null;
}
