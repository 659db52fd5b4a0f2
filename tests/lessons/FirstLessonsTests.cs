namespace Cloverfold.Tests;

/// <summary>The real lessons, played by somebody who only follows what the screen shows.</summary>
public class FirstLessonsTests
{
    const string Last = "first-bread";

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
        Pupil.Follow(() => IsDone(Last), () => Play.Look($"first-{++step:00}"));
        Lessons.AssertPlayerIsFree();
    }
}
