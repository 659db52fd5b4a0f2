/*
 * Plays hits on a ResourceIndicator and checks the number on its label after each one. Open builds
 * the counter, listens to its three events and starts it at 100; the handlers write to the static
 * list told, which the tests compare in order. Step sends hits by key and returns the labels seen
 * after them as one string.
 */
namespace Cloverfold.Tests;

public class ResourceIndicatorTests
{
    static readonly List<string> told = [];

    static ResourceIndicator Open()
    {
        StartServices();
        Content.Open("counter.yaml", """
            ResourceIndicator: { icon: Icon, label: Count, iconScaleTweener: Icon, iconColorTweener: Icon, shortForm: false }
            children:
              Icon: { Image: {}, ScaleTween: {}, ColorTween: {} }
              Count: { Text: {} }
            """);
        var counter = AssetStore.Load<SceneObject>("counter").Clone(null, active: true).Get<ResourceIndicator>();
        Assert.Equal("", Content.Told);
        // The handlers are attached before Init, so an event raised by Init(100) would be in told
        // as well.
        counter.OnAnimationStep += key => told.Add($"{key}");
        counter.OnAnimationFinish += key => told.Add($"{key} ended at {Shown(counter)}");
        counter.OnAllAnimationsFinished += () => told.Add($"all ended at {Shown(counter)}");
        counter.Init(100);
        return counter;
    }

    static string Shown(ResourceIndicator counter) => counter.SceneObject.GetBelow<Text>().text;

    static string Step(ResourceIndicator counter, params object[] keys)
    {
        var steps = new List<string>();
        foreach (var key in keys)
        {
            counter.AnimationStep(key);
            steps.Add(Shown(counter));
        }
        return string.Join(" ", steps);
    }

    [PlayTest]
    public void Each_hit_is_a_step_to_the_exact_number()
    {
        var counter = Open();
        counter.AnimationStart("coins", 130, 3);
        Assert.False(counter.IsAnimationActive);
        // The way from 100 to 130 is split over 3 hits, 10 each. VisualValue is already at 110
        // before the first hit comes.
        Assert.Equal(110, counter.VisualValue);
        Assert.Equal("110 120 130", Step(counter, "coins", "coins", "coins"));
        Assert.Equal("coins, coins, coins, coins ended at 130, all ended at 130", string.Join(", ", told));
        Assert.True(counter.IsAnimationActive);
        counter.AnimationStart("price", 50, 0);
        // With 0 hits announced there is nothing to divide by, and a single hit goes straight to
        // the target.
        Assert.Equal("50", Step(counter, "price"));
    }

    [PlayTest]
    public void Several_gains_at_a_time_share_the_way()
    {
        var counter = Open();
        counter.AnimationStart("a", 130, 3);
        counter.AnimationStart("b", 150, 2);
        // A key that is still running can't be started again. The refused call changes nothing:
        // the hits below end at 150, not at 900.
        Assert.Throws<ArgumentException>(() => counter.AnimationStart("b", 900, 9));
        // Five hits share the 50 from 100 to 150, so each adds 10, whichever key it carries.
        Assert.Equal("110 120 130 140 150", Step(counter, "a", "b", "a", "b", "a"));
        Assert.Equal("all ended at 150", told[^1]);

        // Effects that are cut short leave the right number, too.
        counter.AnimationStart("c", 200, 50);
        // Only one of the 50 hits is played before AnimationEnd, which must make up for the other
        // 49.
        counter.AnimationStep("c");
        counter.AnimationEnd("c");
        Assert.Equal("200", Shown(counter));
    }
}
