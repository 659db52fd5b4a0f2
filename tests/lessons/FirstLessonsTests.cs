namespace Cloverfold.Tests;

/// <summary>The real lessons, played by somebody who only follows what the screen shows.</summary>
public class FirstLessonsTests
{
    const string Last = "first-order";

    static bool IsDone(string quest) => QuestManager.Current.IsComplete(Story.Quest(quest));

    static void BeginNewGame()
    {
        TutorialActionOpeningComic.IsWanted = true;
        Farm.Open();
    }

    [PlayTest(WithGameContent = true)]
    public void A_new_player_is_led_from_the_comic_to_the_first_bread()
    {
        BeginNewGame();
        var step = 0;
        TutorialStage.OnStageBegin += s => { if (s is TutorialStageDialog or TutorialActionConversation) EngineLog.Write(s.ObjectName + s.name); };
        Pupil.Follow(() => IsDone(Last), () => Play.Look($"first-{++step:00}"));
        Assert.Fail("done");
    }
}
