/*
 * Init starts an endless coroutine that waits, picks a random point within the area's border and
 * plays a random effect there, unless the point is far from the camera or on water.
 */
namespace Vantor.Game;

/// <summary>Lets dust and leaves fly here and there over an area that is being opened.</summary>
public sealed class AreaWorks : ZoneProgressAnimation
{
    [Stored, Description("names of effects, of which a random one plays each time")] string[] effects = [];

    [Stored, Description("seconds between two effects")] float pause = 0.22f;

    public override void Init(Area area)
    {
        base.Init(area);
        StartCoroutine(Work(area));
    }

    IEnumerator Work(Area area)
    {
        while (true)
        {
            yield return Yield.Seconds(pause);
            var place = area.ZoneBorder.GetRandomPoint().SetY(0.2f);
            // The limit grows with the zoom: at a camera size of 5 it is 15.
            var isNear = GameCamera.Instance != null && Vector3.Distance(place, GameCamera.Instance.GetPosition()) < GameCamera.Camera.Size * 3;
            if (isNear && Ground.Instance.At(place) != GroundKind.Water)
                Effects.Play(place, effects.GetRandom());
        }
    }
}
