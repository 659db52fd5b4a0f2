namespace Cloverfold.Tests;

public class GuidedShopTests
{
    static readonly Vector3 Proposed = new(-4.5f, 0, 7.5f);

    static Tutorial Begin(int coins = 30)
    {
        Farm.Open(level: 2);
        Farm.Give("coin", coins);
        return Lessons.Begin("begin lesson, anselm teaches buying bakery for -4.5 0 7.5, anselm teaches speeding up, end lesson");
    }

    static void FollowToTheCard() => Pupil.Follow(() => Pupil.Line == "lesson_buy".Localize());

    static void AssertBuiltAtTheProposedPlace(Tutorial lesson)
    {
        Pupil.Follow(() => !lesson.IsPlaying());
        var bakery = Assert.Single(Valley.All("bakery"));
        Assert.Equal((Proposed, true, 0, 10), (bakery.Position, bakery.isComplete, Farm.Owned("coin"), Farm.Owned("gem")));
        Assert.False(Play.Shows("temp_entity_prefab"));
        Lessons.AssertPlayerIsFree();
    }

    [PlayTest(WithGameContent = true)]
    public void A_building_that_is_dropped_on_the_barn_still_comes_to_its_place()
    {
        var lesson = Begin();
        FollowToTheCard();
        Pupil.WaitForRest();
        Pupil.Drag([Pupil.PathOf(Pupil.Pointer)[0], World.OnScreen(Valley.Find("barn").Position + Vector3.UnitY * 2)]);
        Assert.Equal(Proposed, Map.DraggedObject.transform.Position);
        AssertBuiltAtTheProposedPlace(lesson);
    }

    [PlayTest(WithGameContent = true)]
    public void Whoever_has_a_field_on_the_only_place_for_the_building_can_call_it_off_and_move_the_field()
    {
        var lesson = Begin();
        var field = Valley.Create("field", Proposed);
        Pupil.Follow(() => Map.DraggedObject != null);
        Play.Wait(1);
        Valley.Answer(Icons.cancel);
        Play.Wait(1);
        Assert.Null(Map.DraggedObject);
        Assert.False(GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.Clicks));
        field.Destroy();
        AssertBuiltAtTheProposedPlace(lesson);
    }

    [PlayTest(WithGameContent = true)]
    public void The_price_button_does_as_well_as_the_drag()
    {
        var lesson = Begin();
        FollowToTheCard();
        Play.Wait(1);
        Play.Tap(SimulatedPlayer.PlaceOf(Pupil.Pointer.Target.Find("Buy").SceneObject));
        AssertBuiltAtTheProposedPlace(lesson);
    }

    [PlayTest(WithGameContent = true)]
    public void A_purchase_that_is_called_off_starts_again_at_the_shop()
    {
        var lesson = Begin();
        Pupil.Follow(() => Map.DraggedObject != null);
        Map.Instance.DragCancel(true);
        Play.Wait(0.5f);
        Assert.Equal(ShopButton.Instance.Transform, Pupil.Pointer.Target);
        AssertBuiltAtTheProposedPlace(lesson);
    }
}
