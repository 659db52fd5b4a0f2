using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

/// <summary>The story's quests as the player sees them.</summary>
public class StoryTests
{
    [PlayTest(WithGameContent = true)]
    public void The_first_quest_shows_its_progress_leads_to_the_fields_and_pays_by_itself()
    {
        Farm.Open();
        Assert.Equal("", Story.Running);
        Story.Begin("first-harvest");
        Give("wheat 3");
        Play.Wait(0.5f);
        Assert.True(Play.Shows("3/12"));

        Play.Tap("face/Giver");
        Play.WaitFor("Thirty Years Late");
        Give("wheat 2");
        Play.Wait(1);
        Assert.True(Play.Shows("5/12"));
        Play.Look("quest-letter");
        Play.Tap("Show");
        Play.Wait(2);
        Assert.False(GUIManager.Instance.AnyWindowsOpened(false));
        Assert.Contains(Valley.All("field"), field => Vector3.Distance(field.Position, GameCamera.PointCamera()) < 1);

        Valley.Reload();
        Assert.True(Play.Shows("5/12"));
        var coins = Count("coin");
        Give("wheat 7");
        Play.Wait(5);
        Story.Listen();
        Assert.Equal(("first-sowing", coins + 20), (Story.Running, Count("coin")));
        Assert.True(Play.Shows("0/4"));
    }
}
