namespace Vantor.Game;

/// <summary>The steps of a scene of the story. Like the lessons, they are left out in a game that was started without its opening.</summary>
public class StoryScene : TutorialPrefab
{
    protected override void Begin()
    {
        if (TutorialActionOpeningComic.IsWanted)
            base.Begin();
        else
            Complete();
    }
}
