/*
 * Runs one endless coroutine that walks a hen to one end, lets it peck, has the other flap and
 * then turns the hen round.
 */
namespace Vantor.Samples;

/// <summary>A hen that walks to and fro and pecks, and one that looks on.</summary>
public sealed class HenSample : SceneComponent
{
    const float speed = 110;

    public Puppet Hen, Other;

    protected override void WhenStarted() => StartCoroutine(Live());

    IEnumerator Live()
    {
        float side = 1;
        while (true)
        {
            Hen.Play(0, "walk", true);
            // The ends are 80 for side 1 and -420 for side -1. The same sign mirrors the hen
            // through its scale, so it changes direction and facing together.
            float to = side * 250 - 170;
            Hen.Transform.LocalScale = new Vector3(side, 1, 1);
            while (Math.Abs(Hen.Transform.LocalPosition.X - to) > 2)
            {
                var place = Hen.Transform.LocalPosition;
                Hen.Transform.LocalPosition = place with { X = Maths.MoveToward(place.X, to, speed * FrameTime.Delta) };
                yield return null;
            }
            Hen.Play(0, "peck", false);
            // Queued behind the peck, which plays only once.
            Hen.Queue(0, "stand", true);
            yield return Yield.Seconds(1.6f);
            Other.Play(0, "flap", false);
            Other.Queue(0, "stand", true);
            yield return Yield.Seconds(0.8f);
            side = -side;
        }
    }
}
