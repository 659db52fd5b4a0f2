namespace Vantor.Game;

/// <summary>Draws the vehicle above it with flat pictures. Its object stays unturned below the turning vehicle.</summary>
public abstract class VehiclePicture : SceneComponent
{
    // A vehicle stops up to this far from the last point of its path.
    const float ArrivalRadius = 0.6f;

    [Stored] protected SpritePainter picture;
    [Stored, MayBeLeftOut, Description("lies below it on the ground or the water")] protected SpritePainter shadow;
    [Stored, Description("the far end of its way, where it fades from sight; left out, it never does")] Transform vanishingPoint;
    [Stored, Description("the cells over which it fades")] float fadeDistance = 1;

    protected IDrivenVehicle vehicle { get; private set; }

    /// <summary>The number of what it carries.</summary>
    protected int load { get; private set; }

    public void SetLoad(int index)
    {
        load = index;
        if (vehicle != null)
            Refresh();
    }

    protected abstract void ChoosePictures();

    protected override void WhenEnabled()
    {
        vehicle = SceneObject.GetAbove<IDrivenVehicle>();
        vehicle.OnMoved += Refresh;
        Refresh();
    }

    protected override void WhenDisabled() => vehicle.OnMoved -= Refresh;

    void Refresh()
    {
        Transform.Rotation = Quaternion.Identity;
        ChoosePictures();
        if (vanishingPoint == null)
            return;
        var strength = Math.Clamp((Vector3.Distance(Transform.Position, vanishingPoint.Position) - ArrivalRadius) / fadeDistance, 0, 1);
        picture.Color = picture.Color with { A = strength };
        shadow.Color = shadow.Color with { A = strength };
    }
}
