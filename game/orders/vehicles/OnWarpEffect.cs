/*
 * Listens to the static warp event while the component exists and, for its own vehicle only, plays
 * the named effect shortly afterwards.
 */
namespace Vantor.Game;

/// <summary>Plays an effect where a vehicle appears after a warp.</summary>
public class OnWarpEffect : SceneComponent
{
    [Stored] VehicleViewController vehicle;
    [Stored, Description("a name in content/effects")] string effectName = "Puff";

    protected override void WhenCreated() => VehicleController.OnWarp += OnWarp;
    protected override void WhenDestroyed() => VehicleController.OnWarp -= OnWarp;

    void OnWarp(VehicleViewController owner, VehiclePath path)
    {
        if (owner != vehicle)
            return;
        // WarpZeroPoint handles the same event and may run after this handler, so the position is
        // read later.
        Delay.CallIn(() =>
        {
            if (vehicle != null)
                Effects.Play(vehicle.Transform.Position, effectName);
        }, 0.01f);
    }
}
