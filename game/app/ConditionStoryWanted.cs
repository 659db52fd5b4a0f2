namespace Vantor.Game;

/// <summary>Holds back the first quest, and with it the whole story, in a game that was started without its opening, as tests are.</summary>
public class ConditionStoryWanted : ConditionPlayer
{
    protected override void OnLoaded(Player player) => IsTrue = TutorialActionOpeningComic.IsWanted;

    protected override void OnUnloaded(Player player) { }
}
