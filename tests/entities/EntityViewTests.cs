/*
 * Checks the visible side of entities: when views are made, where they stand, which map cells they
 * cover, and how they react to animation commands and taps. An entity exists without its view,
 * which can be destroyed and made again, so the tests look at whether settings made on the data
 * reach the present view or the next one. Views made by the game appear over several frames, so
 * time has to pass before some checks.
 */
using static Cloverfold.Tests.TestFarm;

namespace Cloverfold.Tests;

public class EntityViewTests
{
    [PlayTest]
    public void Views_appear_five_a_frame_and_vetoed_ones_do_not_count()
    {
        Open();
        var made = new List<EntityBase>();
        for (var i = 0; i < 14; i++)
            made.Add(Create("weed"));
        made[0].OnThisVisibilityConfirm += _ => false;
        made[1].Destroy();

        var shown = new List<int>();
        for (var frame = 0; frame < 3; frame++)
        {
            Play.Frames(1);
            shown.Add(made.FindAll(entity => entity.ViewObject != null).Count);
        }

        // Of 14 weeds one is vetoed and one destroyed, which leaves 12. If the vetoed one used up
        // a place, the first frame would show only 4.
        Assert.Equal([5, 10, 12], shown);
    }

    [PlayTest]
    public void The_viewport_handler_shows_the_nearest_entities_first()
    {
        Open();
        List<EntityBase> waiting = [Unshown(9), Unshown(-1), Unshown(5)];
        var showing = new EntitiesShowFromViewport { viewCreationPerFrame = 1 }.ShowRoutine(waiting);
        var order = new List<float>();
        EntityBase.OnEntityVisibility += (view, _) => order.Add(view.Entity.Position.X);

        showing.MoveNext();
        // Added after the first step has shown -1. It must still come before 5 and 9, so the
        // routine has to look at the list again instead of keeping its first order.
        waiting.Add(Unshown(2));
        while (showing.MoveNext()) { }

        Assert.Equal([-1, 2, 5, 9], order);

        static EntityBase Unshown(float x) => EntityBase.CreateBase(EntityDatabase.Get("cart"), new Vector3(x, 0, 0), Store);
    }

    [PlayTest]
    public void A_child_keeps_its_place_under_its_parent_when_the_views_are_made_again()
    {
        Open();
        var hut = Store.GetEntityByID(Hut);
        var cart = Create("cart", 1, 0);
        cart.Parent = hut;
        // The hut is still popping up.
        cart.ViewObjectCreate();
        Play.Wait(0.5f);
        // The hut stands at 1.5 and the cart 1 beside it. The size the hut has while popping up
        // must not distort that distance.
        Assert.Equal(2.5f, cart.Position.X, 0.001f);
        cart.ViewObjectDestroy();
        hut.ViewObjectDestroy();
        Play.Frames(1);

        // Only the cart's view is asked for, while its parent has lost its own.
        cart.ViewObjectCreate();
        Play.Wait(0.5f);

        Assert.Equal(2.5f, cart.Position.X, 0.001f);
        // The hut's data must name the map object of its present view, not that of the destroyed
        // one.
        Assert.Same(hut.GetViewComponent<MapObject>(), hut.GetData<ComponentMapObjectData>().mapObject);
    }

    [PlayTest]
    public void Flipping_turns_the_footprint_and_destroying_frees_it()
    {
        Open();
        var hut = Store.GetEntityByID(Hut);
        // The hut covers two cells in a row along x, from 1.5 to 2.5. Flipped, the row runs along
        // z, so the east cell is freed and the north one taken.
        Node east = Map.Instance[new Vector3(2.5f, 0, 0.5f)], north = Map.Instance[new Vector3(1.5f, 0, 1.5f)];
        Assert.Equal((true, false), (east.GetObject() != null, north.GetObject() != null));

        hut.GetData<ComponentMapObjectData>().IsFlipped = true;
        Assert.Equal((false, true), (east.GetObject() != null, north.GetObject() != null));

        hut.Destroy();
        Play.Frames(1);
        Assert.Null(north.GetObject());
    }

    [PlayTest]
    public void Animator_commands_reach_the_present_view_and_the_enabled_flag_the_next_one()
    {
        Open();
        var weed = Store.GetEntityByID(Weed);
        var animation = weed.GetData<ComponentAnimatorData>();
        animation.SwitchToState("Shake");
        // An update of zero seconds carries out the waiting command without moving time on.
        animation.UpdateAnimator(0);
        animation.ForceNomralizedTime(0.75f);
        animation.UpdateAnimator(0);
        // At 0.75 a quarter of the state is left, and 0.5 seconds for it means a state of two
        // seconds.
        Assert.Equal(0.5f, animation.TimeTillAnimationEnd, 0.001f);

        weed.ViewObjectDestroy();
        // There is no view to switch off now, so the data has to remember the flag until the next
        // one is made.
        animation.SetEnable(false);
        Assert.Equal(0, animation.TimeTillAnimationEnd);

        Assert.False(weed.ViewObjectCreate().SceneObject.Get<Animator>().Enabled);
    }

    [PlayTest]
    public void The_highest_and_then_the_latest_request_decides_about_taps()
    {
        Open();
        var data = Store.GetEntityByID(Cart).GetData<ComponentMapObjectData>();
        var collider = data.mapObject.Collider;

        data.IsClickableSet("lesson", false, 5);
        data.IsClickableSet("quest", true, 5);
        data.IsClickableSet("window", false, 1);
        // The window's request is the latest but has the lower priority 1. Of the two with 5 the
        // later one, quest, wins; once it is withdrawn, lesson decides again.
        Assert.True(collider.Enabled);
        data.IsClickableReset("quest");
        Assert.False(collider.Enabled);
        data.IsClickableReset("lesson");
        data.IsClickableReset("window");
        // With no request left, the object can be tapped.
        Assert.True(collider.Enabled);
    }

    [PlayTest]
    public void A_tap_opens_the_best_linked_window_once_unless_a_handler_uses_it_up()
    {
        Open("""
              Links:
                EntityGUIManager:
                  CategoryLinks: [ { Category: houses, Type: EntityViewTests.OtherWindow } ]
                  BehaviourLinks: [ { Behaviour: TestFarm.House, Type: EntityViewTests.HouseWindow } ]
              Interface:
                rect: { size: 100 100 }
                Canvas: {}
                GUIManager: {}
                children:
                  House: { EntityViewTests.HouseWindow: { OpenSound: "", CloseSound: "" } }
                  Other: { EntityViewTests.OtherWindow: { OpenSound: "", CloseSound: "" } }
            """);
        EntityGUIManager.Instance.Enabled = false;
        // Switching the manager off and on must not connect it twice, or the tap below would be
        // counted as two requests.
        EntityGUIManager.Instance.Enabled = true;
        var window = GUIManager.Instance.GetWindow<HouseWindow>();
        var hut = Store.GetEntityByID(Hut).GetData<ComponentMapObjectData>();

        hut.OnObjectSelect();
        // The hut matches both links, and the one for its behaviour wins over the one for its
        // category.
        Assert.Equal((1, true, hut.Entity), (window.Requests, window.IsOpened, window.currentEntity));

        var laterCalls = 0;
        hut.OnSelectFirst += _ => true;
        // The count is never below 0, so this handler returns false and does not use up the tap.
        // It is called although the other handler does, while the window gets no second request.
        ComponentMapObjectData.OnSelectFirstGlobal += (_, _) => ++laterCalls < 0;
        hut.OnObjectSelect();
        Assert.Equal((1, 1), (window.Requests, laterCalls));
    }

    public class HouseWindow : EntityWindowBase
    {
        public int Requests { get; private set; }

        /// <summary>
        /// Counts the request and agrees to open, since the raised count is above 0.
        /// </summary>
        public override bool TryOpen(EntityBase entity) => ++Requests > 0;
    }

    public class OtherWindow : EntityWindowBase;
}
