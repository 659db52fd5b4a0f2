namespace Cloverfold.Tests;

public class TweenTests
{
    [PlayTest]
    public void Reversed_half_way_it_ends_at_its_start_after_the_same_half_once_and_is_off()
    {
        var thing = new SceneObject("Thing");
        int ends = 0;
        var tween = TweenBase.Begin<ScaleTween>(thing, 1);
        (tween.from, tween.to) = (Vector3.One, new Vector3(3));
        tween.AddFinished(() =>
        {
            Assert.False(tween.Enabled);
            ends++;
        });
        Play.Wait(0.5f);
        Assert.InRange(thing.Transform.LocalScale.X, 1.9f, 2.1f);
        tween.PlayReverse();
        Play.Wait(0.45f);
        Assert.True(tween.Enabled);
        Play.Wait(0.1f);
        Assert.Equal((1, false, Vector3.One), (ends, tween.Enabled, thing.Transform.LocalScale));
        Play.Wait(1);
        Assert.Equal(1, ends);
    }

    [PlayTest]
    public void Its_end_may_start_it_again()
    {
        var tween = TweenBase.Begin<AlphaTween>(new SceneObject("Thing", typeof(SpritePainter)), 0.1f);
        int ends = 0;
        tween.AddFinished(() =>
        {
            if (++ends < 3)
                tween.Toggle();
        });
        Play.Wait(1);
        Assert.Equal((3, false, 1f), (ends, tween.Enabled, tween.Factor));
    }

    [PlayTest]
    public void One_in_a_template_waits_until_it_is_played()
    {
        var thing = new SceneObject("Thing", typeof(MoveTween));
        var tween = thing.Get<MoveTween>();
        tween.to = Vector3.One;
        Play.Wait(0.1f);
        Assert.Equal((false, Vector3.Zero), (tween.Enabled, thing.Transform.LocalPosition));
        tween.PlayForward();
        Play.Wait(1.1f);
        Assert.Equal(Vector3.One, thing.Transform.LocalPosition);
    }

    [PlayTest]
    public void A_movement_started_in_one_line_completes_or_is_killed_where_it_is()
    {
        var thing = new SceneObject("Thing");
        bool landed = false;
        Motion.Move(thing.Transform, new Vector3(10, 0, 0), 0.5f).OnComplete(() => landed = true);
        Play.Wait(0.6f);
        Assert.Equal((true, 10), (landed, thing.Transform.Position.X));

        landed = false;
        var way = Motion.Move(thing.Transform, Vector3.Zero, 1, static t => t).OnComplete(() => landed = true);
        Play.Wait(0.5f);
        Motion.KillAll(thing.Transform);
        float place = thing.Transform.Position.X;
        Play.Wait(1);
        Assert.InRange(place, 4.5f, 5.5f);
        Assert.Equal((false, false, place), (landed, way.IsRunning, thing.Transform.Position.X));

        Motion.Scale(thing.Transform, Vector3.Zero, 1).OnComplete(() => landed = true);
        EngineObject.DestroyNow(thing);
        Play.Wait(1.5f);
        Assert.False(landed);
    }
}
