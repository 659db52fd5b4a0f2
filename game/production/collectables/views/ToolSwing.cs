/*
 * Moves the effect up to the height where the target is hit, shows the tool and lets the collect
 * go on after a set time, while Strike passes each hit of the clip to the target's ClearingFeel.
 */
namespace Vantor.Game;

/// <summary>A tool at work. The clip of its animator calls <see cref="Strike"/> at every hit.</summary>
public sealed class ToolSwing : EntityCollectableAnimation
{
    const float LingerSeconds = 0.4f;

    [Stored] SceneObject tool;

    [Stored, Description("after this time the drops come out")]
    float seconds = 0.7f;

    ClearingFeel struck;

    public override IEnumerator PlayAnimation(SceneObject target)
    {
        struck = target.Get<ClearingFeel>();
        if (struck != null)
            Transform.Position += new Vector3(0, struck.Height, 0);
        tool.SetActive(!EntityDestroyer.IsGoingOff);
        // Outlives the wait below: with 0.7 seconds the drops come at 0.7 and the tool goes at
        // 1.1.
        Destroy(SceneObject, seconds + LingerSeconds);
        yield return Yield.Seconds(seconds);
    }

    public void Strike()
    {
        if (struck != null)
            struck.Hit();
    }
}
