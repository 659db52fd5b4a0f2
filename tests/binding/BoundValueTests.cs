/*
 * Checks BoundValue, which follows a key such as "Box/IsOpen" from a component to a bindable value
 * and reads it as a wanted type, if need be through a converter. Stall and Spot are the components
 * the keys start from. A bound value listens to the values along its path, walks the path again
 * when one of them tells, and has to be released to stop listening.
 */
namespace Cloverfold.Tests;

public class BoundValueTests
{
    /// <summary>
    /// Count, Mode, Prices and Box can be reached by key. Plain is no bindable value and Field is
    /// no property, so paths through them fail.
    /// </summary>
    class Stall : SceneComponent
    {
        public BDNumber Count { get; } = new(3);
        public BDString Mode { get; } = new("open");
        public BDList<int> Prices { get; } = new();
        public Box Box { get; set; } = new();
        public Plain Plain { get; } = new();
        public BDNumber Field = new();
    }

    class Plain
    {
        public BDNumber Count { get; } = new();
    }

    /// <summary>
    /// A value that has a value of its own, which gives keys a second step. IsOpen can be swapped
    /// without anybody being told.
    /// </summary>
    class Box : BindingDataType<string>
    {
        public BDBool IsOpen { get; set; } = new(true);
    }

    static Stall Make() => new SceneObject("Stall").Add<Stall>();

    [PlayTest]
    public void Keys_lead_along_bindable_properties()
    {
        var stall = Make();
        Assert.Equal(3, new BoundValue<double>(stall, "Count", null).Value);
        Assert.True(new BoundValue<bool>(stall, "Box/IsOpen", null).Value);
        // Keys are exact: wrong case, empty steps, a trailing slash and null find nothing. The
        // result is an unbound value, not an exception.
        foreach (var key in new[] { "", "count", "Field", "Plain/Count", "Box//IsOpen", "Box/", "Box/Gone", null })
            Assert.False(new BoundValue<double>(stall, key, null).IsBound);

        var count = new BoundValue<double>(stall, "Count", null);
        Assert.True(count.IsBound);
        // The binding goes with its owner, even if nobody releases it.
        EngineObject.DestroyNow(stall.SceneObject);
        Assert.False(count.IsBound);
    }

    [PlayTest]
    public void A_change_on_the_way_leads_to_the_new_value()
    {
        var stall = Make();
        var told = new List<string>();
        var open = new BoundValue<bool>(stall, "Box/IsOpen", null);
        // A null origin is recorded as "nothing", a null destination as "left".
        open.OnBindingChanged += (from, to) => told.Add(from == null ? "nothing" : to == null ? "left" : "found");
        open.OnValueChanged += () => told.Add("changed");
        Assert.True(open.Value);

        var old = stall.Box.IsOpen;
        old.Value = false;
        // The setter of IsOpen tells nobody, so the bound value keeps reading the old one, which
        // is false, until Box itself changes.
        stall.Box.IsOpen = new BDBool(true);
        Assert.False(open.Value);
        stall.Box.Value = "another";
        Assert.True(open.Value);
        old.Value = true;
        // The first entry is from old turning false, the other two from walking the path again
        // after Box told. Turning old true adds nothing, because it is no longer followed.
        Assert.Equal(["changed", "left", "changed"], told);

        // Releasing twice is allowed; told gains "left" and then "nothing", and the write that
        // follows adds no "changed" between them.
        open.Release();
        open.Release();
        stall.Box.IsOpen.Value = false;
        Assert.Equal(["left", "nothing"], told.GetRange(3, 2));
        Assert.False(stall.Box.IsBound || stall.Box.IsOpen.IsBound);
    }

    [PlayTest]
    public void Types_are_not_converted_by_themselves()
    {
        var stall = Make();
        // This works because BDNumber itself offers an int view. It offers none for decimal or
        // Color, so those reads fail or give the default.
        Assert.Equal(3, new BoundValue<int>(stall, "Count", null).Value);
        Assert.False(new BoundValue<decimal>(stall, "Count", null).TryGetValue(out _));
        Assert.Equal(Color.Red, new BoundValue<Color>(stall, "Count", null).GetOrDefault(Color.Red));
        Assert.Equal(3.0, new BoundValue<object>(stall, "Count", null).Value);

        // Index 0 is the int and 1 the string, and the union takes what the value offers. Count
        // gives an int, and the null content of Box still counts as a string. A list offers
        // neither and leaves (0, 0). A converter decides by its result: "open" is defined, which
        // reads as 1.
        Assert.Equal((0, 3), Union("Count", null));
        Assert.Equal((1, "open"), Union("Mode", null));
        Assert.Equal((1, null), Union("Box", null));
        Assert.Equal((0, 0), Union("Prices", null));
        Assert.Equal((1, "3"), Union("Count", new BindingNumberToString()));
        Assert.Equal((0, 1), Union("Mode", new BindingDefinedConverter()));

        (int, object) Union(string key, BindingConverter converter)
        {
            var union = new BoundValue<Union<int, string>>(stall, key, converter).Value;
            return (union.Index, union.Value);
        }
    }

    [PlayTest]
    public void Converters_shape_what_is_shown()
    {
        var stall = Make();
        Assert.Equal("3", Read<string>("Count", new BindingCastConverter()));
        Assert.Equal(300, Read<double>("Count", new BindingExpressionConverter { Expression = new("x * 100") }));
        Assert.Equal(0, Read<double>("Mode", new BindingExpressionConverter()));
        Assert.Equal("003", Read<string>("Count", new BindingNumberToString { shorten = false, format = "000" }));
        // Box holds null, which becomes an empty text.
        Assert.Equal("", Read<string>("Box", new BindingNumberToString()));
        stall.Count.Value = 1.009;
        // 1.009 is near enough to count as one, and a hidden one is a single space, not an empty
        // text.
        Assert.Equal(" ", Read<string>("Count", new BindingNumberToString { hideOne = true }));

        var store = new BindingDefaultValue();
        // Init picks the kind of store by type: int gets a NumberStore, and Color a CustomStore.
        // The value 7 is then used because the key "Gone" finds nothing.
        store.Init<int>();
        ((BindingDefaultValue.NumberStore)store.store).value = 7;
        Assert.Equal(7, Read<int>("Gone", store));
        store.Init<Color>();
        Assert.IsType<BindingDefaultValue.CustomStore>(store.store);

        // Zero, blank text, empty arrays and null are undefined. For fractions the border lies at
        // one half: 0.49 is undefined and 0.5 defined.
        foreach (var (content, isDefined) in new (object, bool)[]
            { (0, false), (1, true), (0.49, false), (0.5f, true), ("  ", false), ("a", true), (new int[0], false), (new int[1], true), (this, true), (null, false) })
            Assert.Equal(isDefined, BindingDefinedConverter.Convert(new BindingDataType<object>(content)));

        T Read<T>(string key, BindingConverter converter) => new BoundValue<T>(stall, key, converter).Value;
    }

    [PlayTest]
    public void Elements_of_a_list_are_followed_until_it_is_let_go()
    {
        var stall = Make();
        var last = new BoundValue<int>(stall, "Prices", new BindingListGetter { Getter = BindingListGetter.Getters.Last });
        var count = 0;
        last.OnValueChanged += () => count++;
        // The last element of an empty list is the default, 0.
        Assert.Equal(0, last.Value);
        stall.Prices.Add(5);
        stall.Prices.Add(6);
        Assert.Equal((2, 6), (count, last.Value));
        last.Release();
        // After the release the list can change without being counted, so count stays 2.
        stall.Prices.Clear();
        Assert.Equal(2, count);
    }

    class Spot : SceneComponent
    {
        public BDVector2 Flat { get; } = new(new Vector2(1, 2));
        /// <summary>
        /// The flat vector is widened, so the place starts with a third component of 0.
        /// </summary>
        public BDVector3 Place { get; } = new(new Vector2(1, 2));
        public BDVector2Int Cell { get; } = new(new Int2(1, 2));
        public BDVector3Int Block { get; } = new(new Int3(1, 2, 3));
    }

    [PlayTest]
    public void Vectors_tell_of_real_changes_and_a_place_can_be_read_and_written_flat()
    {
        var (spot, changes) = (new SceneObject("Spot").Add<Spot>(), 0);
        var (flat, place, cell, block) = (Follow<Vector2>("Flat"), Follow<Vector2>("Place"), Follow<Int2>("Cell"), Follow<Int3>("Block"));
        Assert.Equal((new Vector2(1, 2), new Vector2(1, 2), new Int2(1, 2), new Int3(1, 2, 3)), (flat.Value, place.Value, cell.Value, block.Value));
        // The second round writes the same contents and is silent, which leaves one change for
        // each of the four values.
        for (var i = 0; i < 2; i++)
        {
            spot.Flat.Value = new(3, 4);
            spot.Place.Value = new(3, 4, 5);
            spot.Cell.Value = new(3, 4);
            spot.Block.Value = new(3, 4, 5);
        }
        Assert.Equal((4, new Vector2(3, 4)), (changes, place.Value));
        ((IBindingDataType<Vector2>)spot.Place).Value = Vector2.One;
        // Writing flat sets the third component to 0; the 5 from before is not kept.
        Assert.Equal(new Vector3(1, 1, 0), spot.Place.Value);

        // Counts into the shared changes, so the total covers the four followed values together.
        BoundValue<T> Follow<T>(string key)
        {
            var value = new BoundValue<T>(spot, key, null);
            value.OnValueChanged += () => changes++;
            return value;
        }
    }
}
