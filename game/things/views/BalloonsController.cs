namespace Vantor.Game;

/// <summary>A bunch of balloons on a tent.</summary>
public class BalloonsController : SceneComponent
{
    const float BunchLife = 3;

    public BalloonController[] Balloons = [];

    /// <summary>Lets the balloons fly away.</summary>
    /// <param name="owner">Null for a tent that belongs to the view of its building.</param>
    public void PlayDestroy(TentViewController owner)
    {
        foreach (var balloon in Balloons)
        {
            balloon.Transform.SetParent(null, true);
            balloon.PlayDestroy(owner);
        }
        Balloons = [];
        SceneObject.Add<ObjectParticle>().Life = BunchLife;
    }
}
