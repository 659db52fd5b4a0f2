namespace Vantor.Game;

/// <summary>The steps of a scene of the story. Like the lessons, they are left out in a game that was started without its opening.</summary>
public class StoryScene : TutorialPrefab
{
    /// <summary>A test sets this to get the scenes without the lessons.</summary>
    public static bool IsWanted { get => field || TutorialActionOpeningComic.IsWanted; set; }

    protected override void Begin()
    {
        if (IsWanted)
            base.Begin();
        else
            Complete();
    }

    // The quest may go on for long, such as when its giver waits until the player is free.
    protected override void End()
    {
        GUIManager.UIReset(Root);
        base.End();
    }
}
