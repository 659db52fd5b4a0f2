namespace Cloverfold.Tests;

/// <summary>Shortcuts for tests of the album.</summary>
static class Album
{
    public static UIPlayerItemsCollections Window => WindowBase.GetElement<UIPlayerItemsCollections>();

    public static ItemCollections Set(string name) => EntityCollections.FindRecord(CollectionDatabase.Get(name));

    public static void GivePieces(string set, int missing = 0) =>
        PlayerItems.Current.AddItems(Set(set).Data.Requests[missing..], null, ProcessMethod.NoCheck);

    /// <summary>Starts a game in which the school stands.</summary>
    public static void OpenSchool()
    {
        Farm.Open(12);
        Valley.OpenAllLand();
        Ruins.Mend("school");
    }

    public static void Open()
    {
        Window._OpenFromUI();
        Play.Wait(0.5f);
        Assert.True(Window.IsOpened);
    }

    /// <summary>Taps the bonus box open, and takes what it holds.</summary>
    public static void TakeBonus()
    {
        Play.Tap("Tap the box!");
        Play.WaitFor("Tap to take it all");
        Play.Look("album-bonus");
        Play.Tap("Tap to take it all");
        Play.Wait(0.3f);
    }
}
