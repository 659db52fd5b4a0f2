namespace Vantor.Game;

/// <summary>Draws a vehicle with the frames of a figure, which faces one of four sides.</summary>
public class VehicleFigure : VehiclePicture
{
    [Stored] Sprite shadowStraight;
    [Stored] Sprite shadowTurned;
    [Stored, Description("its pictures with each load; SetLoad chooses one")] Look[] loads = [];
    [Stored, Description("the frames that it shows for each cell driven")] float framesPerCell = 5;

    float frame;
    Vector3 lastPosition;

    protected override void ChoosePictures()
    {
        var (look, facing) = (loads[load], vehicle.Direction);
        var isAlongX = Math.Abs(facing.X) > Math.Abs(facing.Z);
        var frames = (!vehicle.IsMove && look.standing != null ? look.standing : (isAlongX ? facing.X : facing.Z) > 0 ? look.back : look.front).Frames;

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
        [Description("its picture while it stands; left out, the first frame")] public Sprite standing;
    }
}
