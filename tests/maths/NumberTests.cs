namespace Cloverfold.Tests;

public class NumberTests
{
    [Theory]
    [InlineData(2.5f, 2)]
    [InlineData(3.5f, 4)]
    [InlineData(-2.5f, -2)]
    [InlineData(float.NaN, 0)]
    [InlineData(float.PositiveInfinity, int.MinValue)]
    [InlineData(float.NegativeInfinity, int.MinValue)]
    public void Halves_round_to_the_even_number(float x, int whole) => Assert.Equal(whole, Maths.ToInt(x));

    [Fact]
    public void Hashes_are_those_of_stored_files()
    {
        Assert.Equal(unchecked((int)0x811C9DC5), Maths.Hash(""));
        Assert.Equal(unchecked((int)0xE40C292C), Maths.Hash("a"));
        Assert.Equal(unchecked((int)0xBF9CF968), Maths.Hash("foobar"));
    }

    [Fact]
    public void Edges_count_for_boxes_and_not_for_rectangles()
    {
        var rect = new Rect(0, 0, 2, 1);
        Assert.False(rect.Overlaps(new(2, 0, 1, 1)));
        Assert.False(rect.Contains(new(2, 0.5f)));
        Assert.True(rect.Contains(new(0, 0)));
        Assert.True(new Bounds(default, Vector3.One).Overlaps(new(Vector3.UnitX, Vector3.One)));
    }

    [Fact]
    public void Curves_pass_their_keys_and_stay_level_outside()
    {
        var curve = Curve.Linear(1, 10, 3, 20);
        Assert.Equal(10, curve.Evaluate(0));
        Assert.Equal(15, curve.Evaluate(2), 0.001f);
        Assert.Equal(20, curve.Evaluate(9));
        Assert.True(new Curve().Evaluate(0.1f) < 0.05f);
        var step = new Curve(new CurveKey(0, 1, 0, float.PositiveInfinity), new CurveKey(1, 5));
        Assert.Equal(1, step.Evaluate(0.99f));
    }

    [Fact]
    public void A_spline_passes_its_points_at_equal_shares()
    {
        Vector3[] points = [new(0, 0, 0), new(1, 0, 5), new(4, 0, 0)];
        var controls = Maths.SplineControls(points);
        for (int i = 0; i < 3; i++)
            Assert.True(Maths.Same(points[i], Maths.Spline(controls, i / 2f)));
    }

    [Fact]
    public void Noise_is_smooth_and_stays_about_0_to_1()
    {
        float least = 1, most = 0;
        for (float x = -20; x < 20; x += 0.05f)
        {
            float here = Maths.Noise(x, x * 0.7f);
            Assert.True(MathF.Abs(here - Maths.Noise(x + 0.01f, x * 0.7f)) < 0.05f);
            (least, most) = (MathF.Min(least, here), MathF.Max(most, here));
        }
        Assert.InRange(least, -0.05f, 0.35f);
        Assert.InRange(most, 0.65f, 1.05f);
    }
}
