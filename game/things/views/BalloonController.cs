namespace Vantor.Game;

/// <summary>A balloon that is tied to a tent until the tent opens.</summary>
public class BalloonController : SceneComponent
{
    const float ShortestLife = 3.5f, LongestLife = 6, Impulse = 1, RadiusInSizes = 3, UpwardsModifier = 2;

    [Description("what holds it in place and lets it sway")]
    public SceneComponent MainJoint;

    [Stored, Description("how quickly it gains speed upwards when it is free")]
    float lift = 1.2f;

    /// <summary>Unties it, and pushes it up and away from the tent. Without a tent the push goes straight up.</summary>
    public void PlayDestroy(TentViewController owner)
    {
        Destroy(MainJoint);
        var (centre, size) = owner != null ? (owner.Transform.Position, owner.Size) : (Transform.Position, Vector3.One);
        var strength = Impulse * Math.Max(1 - Vector3.Distance(Transform.Position, centre) / (RadiusInSizes * size.Length()), 0);
        var flight = SceneObject.Add<ObjectParticle>();
        flight.Life = Dice.Range(ShortestLife, LongestLife);
        flight.Speed = Vector3.Normalize(Transform.Position - centre + Vector3.UnitY * UpwardsModifier) * strength;
        // Each one meets a slightly different wind, so that the bunch comes apart.
        flight.Gravity = new(Dice.Range(-0.25f, 0.25f), lift * Dice.Range(0.7f, 1.2f), Dice.Range(-0.25f, 0.25f));
    }
}
