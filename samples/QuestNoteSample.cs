namespace Vantor.Samples;

/// <summary>Shows the running quest of the sample page. Its button hands out what the goal asks for, and then takes the reward.</summary>
public class QuestNoteSample : SceneComponent
{
    public Image portrait, icon;
    public Text title, goal, button;

    static QuestActionsOrder Run => QuestManager.Current.ActiveQuests is [var first, ..] ? first : null;

    public void Press()
    {
        if (Run == null || QuestManager.Current.GetReward(Run) || Run.Active.Stage is not QuestLogic objective)
            return;
        if (objective.IsRequestingItem(out var item))
            PlayerItems.Current.AddItem(item.id, 1, SceneObject, ProcessMethod.NoCheck);
    }

    protected override void WhenStarted()
    {
        QuestManager.OnQuestStage += ActBegun;
        QuestManager.OnQuestUpdateProgress += ProgressChanged;
        Player.OnLoaded += StartOver;
        // Opened from the menu, the page comes after the profile. Its lists and lessons begin with the next load.
        if (!Player.Current.Loaded)
            return;
        Player.Current.Unload();
        Player.Current.Load();
    }

    protected override void WhenDestroyed()
    {
        QuestManager.OnQuestStage -= ActBegun;
        QuestManager.OnQuestUpdateProgress -= ProgressChanged;
        Player.OnLoaded -= StartOver;
    }

    /// <summary>The quests are given again when all are done.</summary>
    static void StartOver(Player player, bool isFirstLoad)
    {
        foreach (var list in player.Quests().SceneQuestGroups)
        {
            list.OnEnd -= list.EraseProgress;
            list.OnEnd += list.EraseProgress;
        }
    }

    void ActBegun(QuestActionsOrder run, QuestActions act) => Draw();
    void ProgressChanged(QuestActions act, QuestLogic objective) => Draw();

    void Draw()
    {
        if (Run == null || Run.Active.GetObjectives() is not [.., var last] lines)
            return;
        var line = lines.Find(line => !line.IsComplete) ?? last;
        portrait.Sprite = Run.OwnerQuest.GiverPrefab.Icon;
        title.text = Run.OwnerQuest.Title;
        icon.Sprite = line.Icon;
        goal.text = $"{line.Text} {line.Progress}/{line.MaxProgress}";
        button.text = (line.IsComplete ? "sample_take" : "sample_get_one").Localize();
    }
}
