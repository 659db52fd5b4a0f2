/*
 * Runs short flow graphs, written as text, in the opened valley and checks what they did to the
 * game. Written.Run starts a graph whose rows follow one another unless a port such as next or
 * Failure names another label; a port set to ~ leads nowhere and ends the flow there. Results come
 * back as words in Written.Notes or as variables on the graph's blackboard. Rows that wait for
 * time, sounds or triggers go on while Play.Wait or Play.Frames moves the game forward.
 */
namespace Cloverfold.Tests;

/// <summary>The graph tasks that work on the player's items, entities, bubbles and sounds.</summary>
public class GameTaskTests
{
    /// <summary>
    /// Closes the generic node over PlayerItems, so that a row can name it.
    /// </summary>
    public class GetItems : PlayerGetComponent<PlayerItems>;

    /// <summary>
    /// Notes the name of the entity data at its input, which shows that a row can hand over such
    /// data as a value.
    /// </summary>
    public class NoteType : FlowNode
    {
        protected override void RegisterPorts()
        {
            var (type, output) = (ValueInput<EntityData>("Type"), FlowOutput("Out"));
            FlowInput("In", flow =>
            {
                NoteAction.Log.Add(type.value.ObjectName);
                output.Call(flow);
            });
        }
    }

    static double Count(string item) => PlayerItems.Current.ItemCount(item);

    [PlayTest(WithGameContent = true)]
    public void Graphs_give_and_take_items_and_fail_when_the_inventory_refuses()
    {
        Valley.Open();
        // Eggs go 5 - 1 - 1 = 3. The second removal asks for 3 milk where there are 2, so it fails
        // as a whole and takes no egg either; $paid becomes False and the flow goes to short. The
        // last row cannot store 100000 eggs and leads to full.
        Written.Run("""
            !AddItem { Item: egg, Count: 5 }, !AddItem { Item: egg, Count: -1 }, !RemoveItems { Items: [ egg 1 ] },
            !Vantor.SDK.FlowNodes.AddItem { ItemID: milk, Count: 2 },
            !RemoveItems { Items: [ egg 1, milk 3 ], IsSuccess: $paid, Failure: short }, !NoteAction { label: short, Text: $paid },
            !AddItem { Item: egg, Count: 100000, Failure: full, next: ~ }, !NoteAction { label: full, Text: full }
            """);
        Assert.Equal((3, 2, "False full"), (Count("egg"), Count("milk"), Written.Notes));
    }

    [PlayTest(WithGameContent = true)]
    public void Graphs_create_move_find_and_change_entities()
    {
        Valley.Open();
        // There is no bakery yet, so the first row fails over to create. The next one finds that
        // bakery and moves it to -9 0 7 instead of making a second. A failed cast would end the
        // flow, and the fields and the barn below would stay untouched.
        var graph = Written.Run("""
            !EntityGet { DataID: [ bakery ], Failure: create, next: ~ },
            !EntityCreate { label: create, EntityID: bakery, Position: -5 0 7 },
            !EntityCreate { EntityID: bakery, Position: -9 0 7, ReuseExisting: true },
            !EntityGet { DataID: [ bakery ], GetFirst: $found }, !EntityGetView { Entity: $found, View: $view },
            !TryCastEntity { Entity: $found, TypeToCast: EntityBusiness, False: ~ },
            !EntityGet { GetByID: false, Category: [ field ], GetAll: $fields },
            !EntityGet { DataID: [ barn ], GetRandom: $barn }, !EntityStateChange { Entity: $barn, State: STATIC }
            """);
        var bakery = Assert.Single(Valley.All("bakery"));
        Assert.Equal(new Vector3(-9, 0, 7), bakery.Position);
        Assert.Same(bakery.ViewObject, graph.Blackboard.Get("view").Value);
        Assert.Equal(Valley.All("field"), graph.Blackboard.Get("fields").Value);
        Assert.Equal(EntityState.STATIC, Valley.Find("barn").CurrentEntityState);

        // An entity that has lost its view must still be found and moved, not replaced.
        bakery.ViewObjectDestroy();
        Written.Run("!EntityCreate { EntityID: bakery, Position: -5 0 7, ReuseExisting: true }");
        Assert.Equal(new Vector3(-5, 0, 7), bakery.Position);
    }

    [PlayTest(WithGameContent = true)]
    public void A_bubble_replaces_its_forerunner_and_goes_with_its_graph()
    {
        Valley.Open();
        // The check on $n sends the flow back to show once, so the same node is given a bubble
        // twice, and one icon must remain.
        var graph = Written.Run("""
            !GetBubbleNode { Node: $node },
            !BubbleShowAction { label: show, agent: $node, Factory: !BubbleFactoryIcon { Sprite: items/wheat } },
            !AddToVariable { Variable: $n }, !CheckVariable { Variable: $n, Value: 2, False: show }
            """);
        var bubbles = ((BubbleNode)graph.Blackboard.Get("node").Value).SceneObject;
        Play.Wait(1);
        Assert.Single(bubbles.GetAllBelow<BubbleIcon>());
        graph.Stop(true);
        Play.Wait(1);
        Assert.Empty(bubbles.GetAllBelow<BubbleIcon>());
    }

    [PlayTest(WithGameContent = true)]
    public void A_bubble_follows_a_variable_until_it_has_been_hidden()
    {
        Valley.Open();
        // While over is 0 the flow circles between wait and frame every 0.1 seconds, which keeps
        // the graph and its first bubble alive. Once over is 1 it shows a plain bubble for a
        // second, hides it and notes gone.
        var graph = Written.Run("""
            !GetBubbleNode { Node: $node },
            !BubbleShowAction { agent: $node, Factory: !BubbleFactoryCondition { IsVisible: $wanted, SubFactory: !BubbleFactoryDefault { Prefab: bubbles/icon } } },
            !CheckVariable { label: wait, Variable: $over, Value: 1, False: frame },
            !BubbleShowAction { agent: $node, Factory: !BubbleFactoryDefault { Prefab: bubbles/icon } }, !WaitSeconds { Seconds: 1 },
            !BubbleHideAction { agent: $node }, !NoteAction { Text: gone, next: ~ },
            !WaitSeconds { label: frame, Seconds: 0.1, next: wait }
            """, "wanted: false, over: 0");
        var bubbles = ((BubbleNode)graph.Blackboard.Get("node").Value).SceneObject;
        // The first false does not count as hiding, since nothing had been shown yet. After the
        // bubble has been shown and hidden, a second true no longer brings it back.
        foreach (var (isWanted, count) in new[] { (false, 0), (true, 1), (false, 0), (true, 0) })
        {
            graph.Blackboard.Set("wanted", isWanted);
            Play.Wait(2);
            Assert.Equal(count, bubbles.GetAllBelow<BubbleIcon>().Count);
        }
        graph.Blackboard.Set("over", 1);
        // The circling flow needs up to 0.1 seconds to notice the change, so half a second falls
        // within the one second of showing; after two seconds in all the bubble has gone.
        Play.Wait(0.5f);
        Assert.Single(bubbles.GetAllBelow<BubbleIcon>());
        Play.Wait(1.5f);
        Assert.Empty(bubbles.GetAllBelow<BubbleIcon>());
        Assert.Equal("gone", Written.Notes);
    }

    [PlayTest(WithGameContent = true)]
    public void Graphs_hear_triggers_and_ask_conditions_types_and_the_player()
    {
        Valley.Open();
        // The first flow ends after noting barn. The trigger begins a flow of its own at each
        // level gained: the first is still below 3 and notes low, the second reaches it and notes
        // high.
        var graph = Written.Run("""
            !GameTaskTests.GetItems { Component: $items }, !GameTaskTests.NoteType { Type: !EntityDataGet { id: barn }, next: ~ },
            !OnActionTrigger { Trigger: !PlayerLevelUpActionTrigger {} }, !CheckICondition { Condition: !ConditionLevel { Level: 3 }, False: low },
            !NoteAction { Text: high, next: ~ }, !NoteAction { label: low, Text: low }
            """);
        Assert.Same(PlayerItems.Current, graph.Blackboard.Get("items").Value);
        Player.Current.LevelUp();
        Player.Current.LevelUp();
        Play.Frames(2);
        Assert.Equal("barn low high", Written.Notes);
        graph.Stop(true);
        // A stopped graph must no longer listen, so this level adds no word.
        Player.Current.LevelUp();
        Play.Frames(2);
        Assert.Equal("barn low high", Written.Notes);
    }

    /// <summary>
    /// The row is left open here, because the test appends the Wait field and the closing brace.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData("!SoundPlay { Sound: thunder")]
    [InlineData("!SoundPlayClip { Clip: sounds/thunder")]
    public void A_graph_can_wait_for_the_end_of_a_sound(string action)
    {
        Valley.Open();
        Written.Run(action + ", Wait: true }, !NoteAction { Text: quiet }");
        Play.Wait(1);
        Assert.Equal("", Written.Notes);
        Play.Wait(3);
        Assert.Equal("quiet", Written.Notes);
    }
}
