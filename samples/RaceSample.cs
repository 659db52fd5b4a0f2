/*
 * Creates one coloured square per curve and sends them all from side to side, so that the curves
 * can be compared. Runners and curves share their indexes.
 */
namespace Vantor.Samples;

/// <summary>Moves things over the same distance in the same time, with different curves.</summary>
public sealed class RaceSample : SceneComponent
{
    /// <summary>
    /// The null entry is passed on as it is, which leaves the curve to Motion.LocalMove.
    /// </summary>
    static readonly Func<float, float>[] curves = [static t => t, null, Curve.EaseInOut().Evaluate, static t => t * t];

    readonly List<Transform> runners = [];
    bool isThere;

    protected override void WhenCreated()
    {
        for (int i = 0; i < curves.Length; i++)
        {
            var runner = new SceneObject("Runner", typeof(Image));
            runner.Transform.SetParent(Transform, false);
            var area = (RectTransform)runner.Transform;
            area.SizeDelta = new Vector2(26);
            area.LocalPosition = new Vector3(-260, 45 - i * 30, 0);
            runner.Get<Image>().Color = new Color(0.95f, 0.5f + i * 0.12f, 0.25f);
            runners.Add(area);
        }
    }

    public void Race()
    {
        isThere = !isThere;
        for (int i = 0; i < runners.Count; i++)
        {
            // Stops a move still under way, so a press in mid-race turns the runner round from
            // where it is, without two moves competing for its position.
            Motion.KillAll(runners[i]);
            Motion.LocalMove(runners[i], runners[i].LocalPosition with { X = isThere ? 260 : -260 }, 1, curves[i]);
        }
    }
}
