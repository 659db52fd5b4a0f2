namespace Cloverfold.Pictures;

/// <summary>Which of the four cells around a corner have a ground: 1 the far one, 2 the right one, 4 the left one, 8 the near one.</summary>
static class Corners
{
    /// <summary>0 to 1 over a piece whose middle is the corner; the shore runs where it is about a half.</summary>
    public static float At(int corners, Vector2 place)
    {
        float right = Noise.Step(0, 1, place.X), left = Noise.Step(0, 1, place.Y);
        return (Has(1) * (1 - right) + Has(2) * right) * (1 - left) + (Has(4) * (1 - right) + Has(8) * right) * left;

        float Has(int cell) => (corners & cell) != 0 ? 1 : 0;
    }

    /// <summary>1 at a shore behind the ground, -1 at one before it.</summary>
    public static float FarnessAt(int corners, Vector2 place)
    {
        const float Step = 0.05f;
        Vector2 x = new(Step, 0), y = new(0, Step), rise = new(At(corners, place + x) - At(corners, place - x), At(corners, place + y) - At(corners, place - y));
        float steepness = rise.Length() + 1e-4f;
        return (rise.X + rise.Y) / steepness * MathF.Min(1, steepness * 12);
    }
}
