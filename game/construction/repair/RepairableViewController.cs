namespace Vantor.Game;

/// <summary>Adds a tent that stands while the repair runs.</summary>
public class RepairableViewController : RepairableViewModeController
{
    [Stored] TentSpawner tent;

    protected override void SubInit()
    {
        base.SubInit();
        if (data == null || tent == null)
            return;
        tent.onAnimatorEvent += OnAnimationEvent;
        if (map != null)
            tent.size = map.WorldSize;
        SetTentMode();
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        if (tent != null)
            tent.onAnimatorEvent -= OnAnimationEvent;
    }

    protected override void CheckState(bool fromAnimation)
    {
        base.CheckState(fromAnimation);
        if (!fromAnimation)
            SetTentMode();
    }

    protected override void OnRepaired(EntityBase entity)
    {
        if (entity == owner && tent != null)
        {
            tent.FinishTent();
            TentCountdown.Hide(owner);
        }
        base.OnRepaired(entity);
    }

    void SetTentMode()
    {
        if (tent == null || !data.IsRepairing)
            return;
        tent.ShowTent(data.IsRepairTimeout);
        TentCountdown.Show(owner, () => data.RepairingFinishTime);
    }
}
