namespace Cloverfold.Tests;

/// <summary>Does what a player does in a talk.</summary>
static class Talks
{
    public static void OpenSamplePage()
    {
        SceneStore.Load("talk", additive: false);
        Play.Wait(2);
        Assert.True(Player.Current.Loaded);
    }

    /// <summary>Waits until the line with that key has been typed, and goes on.</summary>
    public static void Read(string key)
    {
        Play.WaitFor(key.Localize());
        Play.Tap(new Vector2(640, 500));
    }

    /// <summary>Returns false when no talk waits for an answer.</summary>
    public static bool GiveFirstAnswer()
    {
        if (WindowBase.Opened is not [.., UIConversation talk] || talk.SceneObject.GetAllBelow<UIConversationAnswer>() is not [var first, ..])
            return false;
        Play.Tap(SimulatedPlayer.PlaceOf(first.SceneObject));
        return true;
    }

    /// <summary>Closes whatever opens by itself, such as the windows of new levels.</summary>
    public static void CloseWindows()
    {
        Play.Wait(1);
        for (var i = 0; i < 100 && WindowBase.Opened.Count > 0; i++)
        {
            WindowBase.Opened[^1].Close(true);
            Play.Wait(0.5f);
        }
    }

    public static void AssertPlayerIsFree()
    {
        Play.Wait(1);
        Assert.DoesNotContain(WindowBase.Opened, window => window is TalkWindow or UIComics);
        Assert.Equal(GameCamera.Restrictions.None, GameCamera.GetRestrictions());
        Assert.Empty(Event.ActiveEvents);
        Assert.Null(SceneObject.First<TalkWindow>());
    }
}
