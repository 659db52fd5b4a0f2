/*
 * Counters the stretching of a tent: whenever TentPrefabController.Resize sets a new size,
 * SetScale divides defaultScale by it, so that scale times size stays constant.
 */
namespace Vantor.Game;

/// <summary>Keeps a part of a tent, such as a tape, at the same thickness however much the tent is stretched.</summary>
public class TentTapeViewController : SceneComponent
{
    public enum Axis
    {
        X = 0,
        Y = 1,
        Z = 2,
    }

    [Description("it is divided by the size to give the scale")] public float defaultScale = 2;

    [StoredAs("_scalePair")]
    [Description("which axis of the scale follows which axis of the size")] public ScalePair[] scalePair = [];

    [Description("scales all axes alike, by the longest side of the tent; the pairs are then ignored")]
    public bool fixScale;

    public void SetScale(Vector3 size)
    {
        if (fixScale)
        {
            Transform.LocalScale = new(defaultScale / MathF.Max(size.X, MathF.Max(size.Y, size.Z)));
            return;
        }
        var scale = Transform.LocalScale;
        // With defaultScale 2, a pair from X to Z and a size of 4 by 3 by 2, Z gets 2 / 4 = 0.5.
        // An axis that no pair names keeps its scale.
        foreach (var pair in scalePair)
            scale[(int)pair.forAxis] = defaultScale / size[(int)pair.scaleAxis];
        Transform.LocalScale = scale;
    }

    public class ScalePair
    {
        [Description("the side of the tent that is measured")]
        public Axis scaleAxis;

        [Description("the axis of this part that makes up for it")]
        public Axis forAxis;
    }
}
