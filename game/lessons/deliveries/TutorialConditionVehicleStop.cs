/*
 * Finds the first interface target that has a VehicleViewController and completes when
 * VehicleController.OnFinished names that vehicle. If there is none, it completes at once, as no
 * event could ever match.
 */
namespace Vantor.Game;

/// <summary>Waits until the first vehicle among the interface targets has driven its path.</summary>
public class TutorialConditionVehicleStop : TutorialCondition
{
    [Description("a vehicle that stands is not waited for")]
    public bool completeIfAlreadyStop;

    VehicleViewController vehicle;

    protected override void Begin()
    {
        vehicle = GetUITargets().ConvertAll(static target => target.Get<VehicleViewController>()).Find(static found => found != null);
        // With completeIfAlreadyStop off, a standing vehicle is still waited for until it next
        // finishes a path.
        if (vehicle == null || (completeIfAlreadyStop && !vehicle.IsMove))
            Complete();
        else
            VehicleController.OnFinished += Finished;
    }

    protected override void End() => VehicleController.OnFinished -= Finished;

    void Finished(VehicleViewController stopped, VehiclePath path)
    {
        if (stopped == vehicle)
            Complete();
    }
}
