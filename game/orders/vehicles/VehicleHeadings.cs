namespace Vantor.Game;

/// <summary>Draws a vehicle that turns slowly, such as a boat, with the picture whose heading is nearest to its own.</summary>
public class VehicleHeadings : VehiclePicture
{
    [Stored] Heading[] headings = [];

    protected override void ChoosePictures()
    {
        var own = float.RadiansToDegrees(MathF.Atan2(vehicle.Direction.X, vehicle.Direction.Z));
        var nearest = float.MaxValue;
        foreach (var heading in headings)
        {
            var difference = Math.Abs(MathF.IEEERemainder(heading.degrees - own, 360));
            if (heading.load == load && difference < nearest)
                (nearest, picture.Sprite) = (difference, heading.sprite);
        }
    }

    public class Heading
    {
        [Description("0 is along z, 90 along x")] public float degrees;
        [Description("the load that it shows; SetLoad chooses one")] public int load;
        public Sprite sprite;
    }
}
