/*
 * Runs the derived view's CheckState once at setup and again when the controller reports a start,
 * finish or completion for the same entity.
 */
namespace Vantor.Game;

/// <summary>A part of a view that follows the state of its entity's <see cref="CCRepairable"/>.</summary>
public abstract class CCRepairableViewBase : RepairView
{
    protected CCRepairable.State State => CCRepairableController.GetRepairState(owner);

    protected abstract void CheckState();

    protected override void SubInit()
    {
        CheckState();
        // A completed repair has nothing left to follow, so no handlers are added; removing them
        // in Unsubscribe then does nothing.
        if (State == CCRepairable.State.Complete)
            return;
        CCRepairableController.OnRepairStart += OnRepairStateChange;
        CCRepairableController.OnRepairFinished += OnRepairStateChange;
        CCRepairableController.OnRepairComplete += OnRepairStateChange;
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        CCRepairableController.OnRepairStart -= OnRepairStateChange;
        CCRepairableController.OnRepairFinished -= OnRepairStateChange;
        CCRepairableController.OnRepairComplete -= OnRepairStateChange;
    }

    void OnRepairStateChange(EntityBase entity)
    {
        // The events are static and are raised for other entities too.
        if (entity == owner)
            CheckState();
    }
}
