namespace Vantor.Game;

/// <summary>Switches the look of an entity with <see cref="ComponentRepairableData"/>, and answers taps until it is repaired.</summary>
public class RepairableViewModeController : RepairView
{
    public enum Modes : byte
    {
        Broken = 0,
        Repairing = 1,
        Completed = 2,
        Normal = 3,
    }

    [Stored, Description("its modes are Broken, Repairing, Completed and Normal")]
    ModeSwitcher _modeSwitcher;

    [Stored, Description("modes that wait for an event of the tent's animation")]
    Modes[] delayedModes = [];

    [Stored, Description("the timer shows progressTitleTag in place of the entity's name")]
    bool customTitle;

    [Stored] StringLocale progressTitleTag = "progress_title";

    protected ComponentRepairableData data;

    public Modes Mode
    {
        get => (Modes)_modeSwitcher.Mode;
        set => _modeSwitcher.Mode = (int)value;
    }

    public void OnAnimationEvent(string name) => CheckState(true);

    protected override void SubInit()
    {
        data = owner.GetData<ComponentRepairableData>();
        if (data == null)
        {
            EngineLog.Warning("Can't get ComponentRepairableData on " + SceneObject.ObjectName, this);
            return;
        }
        ComponentRepairable.OnRepairStart += OnRepairStart;
        ComponentRepairable.OnRepairFinished += OnRepairFinished;
        ComponentRepairable.OnRepaired += OnRepaired;
        TakeTaps(!data.IsRepaired);
        CheckState(true);
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        ComponentRepairable.OnRepairStart -= OnRepairStart;
        ComponentRepairable.OnRepairFinished -= OnRepairFinished;
        ComponentRepairable.OnRepaired -= OnRepaired;
    }

    protected virtual void CheckState(bool fromAnimation)
    {
        var mode = data.IsRepairTimeout ? Modes.Completed : data.IsRepaired ? Modes.Normal : data.IsRepairing ? Modes.Repairing : Modes.Broken;
        if (fromAnimation || Array.IndexOf(delayedModes, mode) < 0)
            Mode = mode;
    }

    protected virtual void OnRepaired(EntityBase entity)
    {
        if (entity != owner)
            return;
        TakeTaps(false);
        CheckState(false);
    }

    protected override bool OnTap(bool isOwner)
    {
        if (!isOwner)
            return true;
        if (data.IsRepaired)
            return false;
        if (data.IsRepairTimeout)
            ComponentRepairable.RepairComplete(owner);
        else if (data.IsBroken)
            ComponentRepairable.RepairStart(owner);
        else
            ShowTimer(data.RepairingFinishTime, data.RepairingData.time, customTitle ? progressTitleTag.Text : null, EndWait);
        return true;
    }

    void EndWait()
    {
        data.RepairingFinishTime = Clocks.time - 1;
        ComponentRepairable.CheckState(owner);
    }

    void OnRepairStart(EntityBase entity, long finishTime) => OnRepairFinished(entity);

    void OnRepairFinished(EntityBase entity)
    {
        if (entity == owner)
            CheckState(false);
    }
}
