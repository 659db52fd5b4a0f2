namespace Cloverfold.Tests;

/// <summary>Plays the story's quests in the real valley, which must be open. Quests are named by their files.</summary>
static class Story
{
    public static QuestData Quest(string name) => QuestDatabase.Get(name) is { } found ? found : throw new ArgumentException($"There is no quest '{name}'.");

    /// <summary>The names of the running quests.</summary>
    public static string Running => string.Join(' ', QuestManager.Current.ActiveQuests.Select(run => run.OwnerQuest.ObjectName));

    /// <summary>Begins a quest at its level, with all quests before it marked as complete, and listens to its giver.</summary>
    public static void Begin(string name)
    {
        var quest = Quest(name);
        Player.Current.level = Math.Max(Player.Current.level, quest.Level);
        Shortcuts.MarkEarlier(quest);
        QuestManager.Current.QuestBegin(quest);
        Listen();
    }

    /// <summary>Like <see cref="Begin"/>, on a farm that has the land and the buildings of the quests before it.</summary>
    public static void Reach(string name)
    {
        Shortcuts.GoToQuest(Quest(name));
        Listen();
    }

    /// <summary>Taps through the talks and closes the level-up window and cards, until nobody has spoken for a second.</summary>
    public static void Listen()
    {
        var window = GUIManager.Instance.GetWindow<UIConversation>();
        var levelUp = GUIManager.Instance.GetWindow<UILevelUpInterface>();
        for (var (quiet, steps) = (0, 0); quiet < 7; steps++)
        {
            Assert.True(steps < 600, "The talk does not end.");
            Play.Wait(0.3f);
            // Whoever has something to say waits until all prizes have reached their counters.
            var isSomebodyDue = AttractedParticles.totalParticles + DropItemAnimation.Waiting > 0;
            quiet = window.IsOpened || levelUp.IsOpened || isSomebodyDue ? 0 : quiet + 1;
            if (window.IsOpened && !Talks.GiveFirstAnswer())
                Play.Tap(new Vector2(640, 100));
            else if (levelUp.IsOpened && !window.IsOpened)
                levelUp.Close();
            WindowBase.Close<UITutorialController>();
        }
    }

    /// <summary>Listens to the giver, and returns whether the quest has paid its reward or waits to pay it.</summary>
    public static bool IsDone(string name)
    {
        Play.Wait(3);
        Listen();
        return QuestManager.Current.IsComplete(Quest(name)) || QuestManager.Current.IsRewardPending(Quest(name));
    }
}
