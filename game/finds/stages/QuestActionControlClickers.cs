namespace Vantor.Game;

/// <summary>Brings out the finds of a group at once, so that the player does not wait for them.</summary>
public class QuestActionControlClickers : TutorialAction
{
    [Description("the index of the group")]
    public int ClickerId;

    [Description("forgets how many the player has taken")]
    public bool MaximizeAvailable = true;

    [Description("places all that the group may have out, whatever its level and condition")]
    public bool SpawnAllAvailable = true;

    protected override void Begin()
    {
        base.Begin();
        var manager = ClickerManager.Instance;
        if (manager != null && MaximizeAvailable)
            ClickerSavedata.Current.ResetClicks(manager.FindGroup<ClickerManager.ClickerGroup>(ClickerId));
        if (manager != null && SpawnAllAvailable)
            foreach (var area in manager.GetSpawner(ClickerId) ?? [])
                while (area.TrySpawn(ClickerId)) { }
        Complete();
    }
}
