using System.ComponentModel;

namespace Vantor.Game;

/// <summary>
/// Draws a vehicle with the pictures of a figure. Its object stays unturned below the turning vehicle, and the picture is chosen by where
/// the vehicle faces and by what it carries.
/// </summary>
public class VehicleFigure : SceneComponent
{
    [Stored] VehicleViewController vehicle;
    [Stored] SpritePainter picture;
    [Stored] SpritePainter shadow;
    [Stored] Sprite shadowStraight;
    [Stored] Sprite shadowTurned;
    [Stored, Description("its pictures with each load; SetLoad chooses one")] Look[] loads = [];
    [Stored, Description("the frames that it shows for each cell driven")] float framesPerCell = 5;

    int load;
    float frame;
    Vector3 lastPosition;

    public void SetLoad(int index)
    {
        load = index;
        Refresh();
    }

    protected override void WhenEnabled()
    {
        vehicle.OnMoved += Refresh;
        Refresh();
    }

    protected override void WhenDisabled() => vehicle.OnMoved -= Refresh;

    void Refresh()
    {
        Transform.Rotation = Quaternion.Identity;
        var facing = vehicle.Direction;
        var isAlongX = Math.Abs(facing.X) > Math.Abs(facing.Z);
        var frames = ((isAlongX ? facing.X : facing.Z) > 0 ? loads[load].back : loads[load].front).Frames;

        // More than one frame at a time would make the wheels seem to stand or turn backwards.
        frame = (frame + Math.Min(1, Vector3.Distance(lastPosition, vehicle.Pos) * framesPerCell)) % frames.Count;
        lastPosition = vehicle.Pos;
        picture.Sprite = frames[vehicle.IsMove ? (int)frame : 0];
        picture.FlipX = isAlongX;
        shadow.Sprite = isAlongX ? shadowTurned : shadowStraight;
    }

    public class Look
    {
        [Description("its frames while it drives towards the viewer")] public Sprite front;
        [Description("its frames while it drives away")] public Sprite back;
    }
}
