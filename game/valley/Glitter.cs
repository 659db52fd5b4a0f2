namespace Vantor.Game;

/// <summary>Lets light play on the water in view: signs that come up here and there and vanish again.</summary>
public sealed class Glitter : SceneComponent
{
    [Stored] SpritePainter template;
    [Stored] int count = 26;
    [Stored] float leastTime = 0.9f, mostTime = 2.2f;

    readonly List<Vector3> water = [];
    (SpritePainter Painter, float Start, float Length)[] signs = [];
    float strength;

    protected override void WhenStarted()
    {
        foreach (var cell in Ground.Instance.SeenCells())
            if (Ground.Instance[cell.X, cell.Y] == GroundKind.Water)
                water.Add(new(cell.X + 0.5f, 0, cell.Y + 0.5f));
        if (water.Count == 0)
            return;
        strength = template.Color.A;
        signs = new (SpritePainter, float, float)[count];
        for (var i = 0; i < count; i++)
        {
            var painter = template.SceneObject.Clone(Transform, active: true).Get<SpritePainter>();
            painter.Transform.Position = Choose();
            signs[i] = (painter, FrameTime.Now - mostTime * i / count, mostTime);
        }
    }

    protected override void EveryFrame()
    {
        for (var i = 0; i < signs.Length; i++)
        {
            ref var sign = ref signs[i];
            var age = (FrameTime.Now - sign.Start) / sign.Length;
            if (age >= 1)
            {
                (sign.Start, sign.Length, age) = (FrameTime.Now, Dice.Range(leastTime, mostTime), 0);
                sign.Painter.Transform.Position = Choose() + new Vector3(Dice.Range(-0.35f, 0.35f), 0, Dice.Range(-0.35f, 0.35f));
            }
            sign.Painter.Color = sign.Painter.Color with { A = strength * MathF.Sin(age * MathF.PI) };
        }
    }

    /// <summary>A cell in view, if luck finds one soon.</summary>
    Vector3 Choose()
    {
        var place = water[0];
        for (var i = 0; i < 12; i++)
        {
            place = water[Dice.Range(0, water.Count)];
            if (GameCamera.Camera == null || Vector3.Distance(place, GameCamera.Instance.GetPosition()) < GameCamera.Camera.Size * 2)
                break;
        }
        return place;
    }
}
