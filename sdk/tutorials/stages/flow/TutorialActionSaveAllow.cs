namespace Vantor.SDK;

/// <summary>Blocks saving until the root allows it again or stops. Forced saves still happen.</summary>
public class TutorialActionSaveAllow : TutorialAction
{
    /// <summary>The roots that block, in the order in which they began to.</summary>
    static readonly List<ITutorialStageController> users = [];

    public bool IsAllowed;

    static TutorialActionSaveAllow() => Player.CanSave += Veto;

    static string blockTag => users.Count == 0 ? null : "SaveAllowBlockers: " + string.Join(", ", users);

    protected override void Begin()
    {
        if (IsAllowed)
            Unlock(Root);
        else if (!users.Contains(Root))
        {
            users.Add(Root);
            Root.OnStopEvent += Unlock;
        }
        Complete();
    }

    static void Unlock(ITutorialStageController root)
    {
        users.Remove(root);
        root.OnStopEvent -= Unlock;
    }

    static string Veto(ref bool canSave)
    {
        canSave &= users.Count == 0;
        return blockTag;
    }
}
