namespace Cloverfold.Tests;

public class TweenerTests
{
    [Fact]
    public void Every_curve_leads_from_start_to_end()
    {
        foreach (var type in Enum.GetValues<EaseType>())
        {
            // These two never quite reach one of their ends.
            var near = type.ToString().Contains("Expo") ? 0.011f : 0.0001f;
            Assert.Equal(2, Easing.Get(type)(2, 12, 0), near);
            Assert.Equal(12, Easing.Get(type)(2, 12, 1), near);
        }
    }

    [Theory]
    [InlineData(EaseType.easeInQuad, 0.25f)]
    [InlineData(EaseType.easeOutCubic, 0.875f)]
    [InlineData(EaseType.easeInOutQuint, 0.5f)]
    [InlineData(EaseType.easeInSine, 0.29289f)]
    [InlineData(EaseType.easeOutCirc, 0.86603f)]
    [InlineData(EaseType.easeOutBounce, 0.765625f)]
    [InlineData(EaseType.easeInBack, -0.0876975f)]
    [InlineData(EaseType.easeOutElastic, 1.015625f)]
    [InlineData(EaseType.spring, 1.05102f)]
    [InlineData(EaseType.punch, 0.5f)]
    public void Curves_have_their_shape(EaseType type, float half) => Assert.Equal(half, Easing.Get(type)(0, 1, 0.5f), 0.0001f);

    [Fact]
    public void Angles_take_the_shorter_way() => Assert.Equal(360, Easing.clerp(350, 10, 0.5f));

    [PlayTest]
    public void A_tweener_asked_to_turn_goes_back_from_where_it_is()
    {
        var tweener = new SceneObject("Panel").Add<FloatLinearTweener>();
        var ends = new List<bool>();
        var shown = -1f;
        tweener.Set(0, 0, 1, 1, 2, value => shown = value, ends.Add);

        tweener.PlayForward();
        Play.Wait(0.5f);
        Assert.InRange(shown, 0.4f, 0.6f);
        tweener.PlayReverse();
        Play.Frames(1);
        Assert.InRange(shown, 0.3f, 0.55f);
        Play.Wait(0.4f);
        Assert.Equal(0, shown);
        Assert.Equal([false], ends);

        tweener.PlayForward();
        Play.Wait(0.2f);
        tweener.Stop();
        Play.Wait(1);
        Assert.InRange(shown, 0.1f, 0.3f);
        Assert.Single(ends);
    }

    [PlayTest]
    public void A_mirrored_object_stays_mirrored_while_it_pops()
    {
        var hen = new SceneObject("Hen");
        hen.Transform.LocalScale = new(-1, 1, 1);
        var pop = TweenScaleMulti.Begin(hen, 1, Vector3.One, new(1, 1, 1), new(2, 2, 1), new(1, 0.5f, 1));
        Play.Wait(0.5f);
        Assert.InRange(hen.Transform.LocalScale.X, -2, -1.8f);
        Play.Wait(0.6f);
        Assert.Equal(new Vector3(-1, 0.5f, 1), hen.Transform.LocalScale);
        Assert.False(pop.Enabled);

        TweenScaleMulti.Begin(hen, 0, Vector3.One, new(3, 3, 3), new(2, 2, 2));
        Assert.Equal(new Vector3(-2, 2, 2), hen.Transform.LocalScale);
    }

    [PlayTest]
    public void A_size_is_tweened_whenever_its_object_is_shown_to_a_loaded_player()
    {
        StartServices();
        var panel = Written.Object("rect: { size: 10 10 }\nTweenSize: { from: 10 10, to: 30 50, Duration: 0.5 }\nPlayTweenOnEnable: {}");
        var tween = panel.Get<TweenSize>();
        tween.Enabled = false;
        Play.Wait(1);
        Assert.Equal(new Vector2(10, 10), tween.value);
        StartPlayer();
        for (var i = 0; i < 2; i++)
        {
            panel.SetActive(false);
            panel.SetActive(true);
            Play.Wait(0.25f);
            Assert.InRange(tween.value.X, 15, 25);
            Play.Wait(0.5f);
            Assert.Equal(new Vector2(30, 50), tween.value);
        }
    }
}
