/*
 * Draws the tent and its countdown from the repair state and turns taps into the next repair step.
 * CheckState runs when the view is set up and on the repair events that the base class passes on.
 * OnTap hands over to CCRepairableController, whose events then bring control back to CheckState.
 */
namespace Vantor.Game;

/// <summary>Shows the tent of an entity with a <see cref="CCRepairable"/>, and answers taps until it is repaired.</summary>
public class CCRepairableTentView : CCRepairableViewBase
{
    [Stored, Description("the title of the timer; left out, the entity's name")]
    StringLocale progressTitleTag = new();

    [Stored] TentSpawner tent;

    protected override void CheckState()
    {
        // Taps are set before the tent is looked at, so an entity without a tent can still be
        // repaired by tapping.
        TakeTaps(State != CCRepairable.State.Complete);
        if (tent == null)
            return;
        if (map != null)
            tent.size = map.WorldSize;
        if (State == CCRepairable.State.Broken)
            tent.Clean();
        else if (State == CCRepairable.State.Complete)
        {
            tent.FinishTent();
            TentCountdown.Hide(owner);
        }
        else
        {
            tent.ShowTent(State == CCRepairable.State.Ready);
            // A function is passed and not the number, because speeding up changes the finish
            // time.
            TentCountdown.Show(owner, () => CCRepairableController.GetRepairData(owner).RepairingFinishTime);
        }
    }

    protected override bool OnTap(bool isOwner)
    {
        if (!isOwner)
            return true;
        switch (State)
        {
            case CCRepairable.State.Complete:
                return false;
            case CCRepairable.State.Broken:
                CCRepairableController.RepairStart(owner);
                break;
            case CCRepairable.State.Ready:
                CCRepairableController.RepairComplete(owner);
                break;
            default:
                var data = CCRepairableController.GetRepairData(owner);
                var title = string.IsNullOrEmpty(progressTitleTag.Tag) ? null : progressTitleTag.Text;
                ShowTimer(data.RepairingFinishTime, data.RepairingData.BuildTime, title, () => CCRepairableController.RepairSpeedUp(owner));
                break;
        }
        return true;
    }
}
