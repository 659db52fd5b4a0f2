namespace Cloverfold.Tests;

/// <summary>Reads the main interface of the real valley.</summary>
static class Hud
{
    /// <summary>What the counter "Coins", "Gems" or "Clovers" shows.</summary>
    public static string Shown(string counter) => Play.Find($"money/{counter}/Counter/Count").Get<Text>().text;

    /// <summary>Adds items without a capacity check, as if they came out of the barn.</summary>
    public static void Gain(string item, double count, DisplayType display = DisplayType.Normal) =>
        PlayerItems.Current.AddItem(ItemDatabase.Get(item), count, Valley.Find("barn").ViewGameObject, ProcessMethod.NoCheck, display);

    /// <summary>Whether the middle of something lies on the screen.</summary>
    public static bool IsOnScreen(string target) =>
        Play.Shows(target) && new Rect(0, 0, Pointer.ScreenSize.X, Pointer.ScreenSize.Y).Contains(Play.PlaceOf(target));
}
