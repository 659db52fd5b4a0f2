namespace Cloverfold.Pictures;

/// <summary>How a joint moves in a cycle. A plain list of numbers is its swing.</summary>
sealed class JointMove
{
    readonly PartText text;
    readonly Curve? swing;

    public JointMove(DataNode node)
    {
        text = new PartText(node);
        if (node.Kind == DataKind.Text)
            swing = new Curve(Array.ConvertAll(node.Text.Split(' '), word => float.Parse(word, System.Globalization.CultureInfo.InvariantCulture)));
    }

    /// <summary>
    /// `swing` brings hanging parts forward, `lean` left limbs outward, `turn` turns to the figure's left; `fwd`, `side` and `up` shift,
    /// `size` and `squash` scale. Strength makes a gait smaller.
    /// </summary>
    public Matrix4x4 At(float time, float strength)
    {
        float radians = MathF.PI / 180 * strength, size = Get("size", 1);
        return Matrix4x4.CreateScale(size, size * Get("squash", 1), size)
            * Matrix4x4.CreateRotationZ(-Get("lean", 0) * radians)
            * Matrix4x4.CreateRotationX((swing?.At(time) ?? Get("swing", 0)) * radians)
            * Matrix4x4.CreateRotationY(Get("turn", 0) * radians)
            * Matrix4x4.CreateTranslation(-Get("side", 0), Get("up", 0), -Get("fwd", 0));

        float Get(string key, float otherwise) => swing == null && text.Numbers(key) is { Length: > 0 } values ? new Curve(values).At(time) : otherwise;
    }
}
