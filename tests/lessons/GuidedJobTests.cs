namespace Cloverfold.Tests;

public class GuidedJobTests
{
    static int Fields(Predicate<EntityProducer> test) => Valley.All("field").FindAll(field => test((EntityProducer)field)).Count;

    static Tutorial Begin(string steps)
    {
        var lesson = Lessons.Begin($"begin lesson, {steps}, end lesson");
        Play.Wait(0.5f);
        Pupil.WaitForRest();
        return lesson;
    }

    [PlayTest(WithGameContent = true)]
    public void A_sweep_that_misses_fields_is_shown_again_for_those_that_are_left()
    {
        Farm.Open();
        var lesson = Begin("select field, marta teaches reaping");
        Play.Look("lesson-reap-tap");
        Valley.Tap("barn");
        Assert.Equal([typeof(UITutorialInterface)], WindowBase.Opened.ConvertAll(window => window.GetType()));

        // The player taps another field than the arrow's, and sweeps only that one.
        var tapped = Valley.All("field")[1];
        Valley.Tap(tapped);
        Pupil.WaitForRest();
        Assert.Equal("lesson_sweep_basket".Localize(), Pupil.Line);
        Play.Look("lesson-reap-sweep");
        Pupil.Drag(Pupil.PathOf(Pupil.Pointer)[..2]);
        Play.Wait(0.5f);
        Assert.False(((EntityProducer)tapped).IsReady());
        Assert.Equal("lesson_again".Localize(), Pupil.Line);
        Assert.True(((EntityProducer)Pupil.Pointer.Target.SceneObject.GetAbove<EntityView>().Entity).IsReady());

        Pupil.Follow(() => !lesson.IsPlaying());
        Assert.Equal(12, Farm.Owned("wheat"));
        Assert.Empty(WindowBase.Opened);
        Lessons.AssertPlayerIsFree();
    }

    [PlayTest(WithGameContent = true)]
    public void Closing_the_window_or_dropping_the_seed_beside_the_fields_leads_back_to_the_tap()
    {
        Farm.Open();
        foreach (var field in Valley.All("field"))
            ((EntityProducer)field).TryCollect(null, false);
        var fails = 0;
        TutorialPrefabJobAction.TutorialJobActionFail += _ => fails++;
        var lesson = Begin("select field, marta teaches sowing wheat");
        Play.Press(Pupil.PathOf(Pupil.Pointer)[0]);
        Play.Wait(1.5f);
        Play.Release();
        Assert.Null(Map.DraggedObject);
        Pupil.WaitForRest();
        var cell = Pupil.PathOf(Pupil.Pointer)[0];
        Pupil.Drag([cell, cell + new Vector2(0, 120)]);
        Play.Wait(0.6f);
        Assert.Equal((1, "lesson_again".Localize(), true), (fails, Pupil.Line, Pupil.Pointer is TutorialArrow));

        Pupil.Step();
        Play.Wait(0.6f);
        WindowBase.Close<UIProduceInterface>();
        Play.Wait(0.6f);
        Assert.Equal((2, true), (fails, Pupil.Pointer is TutorialArrow));

        Pupil.Follow(() => !lesson.IsPlaying());
        Assert.Equal((2, 4), (fails, Fields(field => field.IsWorking())));
    }

    [PlayTest(WithGameContent = true)]
    public void Missing_ingredients_are_given_and_the_speed_up_is_free_only_in_the_lesson()
    {
        Farm.Open(level: 2);
        var bakery = Farm.Build("bakery");
        var gems = Farm.Owned("gem");
        var lesson = Begin("select bakery, otto teaches making bread, close windows, wait 0.3 s, otto teaches speeding up, close windows, otto teaches collecting");
        var step = 0;
        Pupil.Follow(() => !lesson.IsPlaying(), () =>
        {
            Play.Look($"lesson-bake-{++step}");
            // Whoever opens another building meanwhile pays there as always.
            Assert.Equal(UISpeedUpButton.GotTarget(true, bakery), GamePricing.SpeedUpPrice(90) < 0);
        });
        Assert.Equal((5, 1, 0, gems), (step, Farm.Owned("bread"), Farm.Owned("flour"), Farm.Owned("gem")));
        Assert.True(GamePricing.SpeedUpPrice(90, bakery.EntityData) > 0);
        Lessons.AssertPlayerIsFree();
    }

    [PlayTest(WithGameContent = true)]
    public void What_was_done_early_is_not_taught_and_a_target_that_vanishes_ends_the_step()
    {
        Farm.Open(level: 2);
        Assert.False(Begin("select field, marta teaches sowing wheat").IsPlaying());
        var bakery = Farm.Build("bakery");
        var lesson = Begin("select bakery, otto teaches making bread");
        bakery.Destroy();
        Play.Wait(0.5f);
        Assert.False(lesson.IsPlaying());
        Lessons.AssertPlayerIsFree();
    }
}
