/*
 * Checks the bindable value types on their own, without binders: when they report a change, how
 * they answer for other types, how lists and nested parts pass changes on, and how a timer counts
 * down. Most tests go through Count, which listens to a value while an action runs and returns how
 * often it told. Listening also makes a value bound, which the Pair class records.
 */
using System.Collections.Specialized;

namespace Cloverfold.Tests;

public class BindableValueTests
{
    /// <summary>
    /// The listener is removed again before returning, so a later Count on the same value starts
    /// from zero, and the value is bound just for the length of the action.
    /// </summary>
    static int Count<T>(BindingDataType<T> _value, Action _act)
    {
        var count = 0;
        Action tell = () => count++;
        _value.OnChanged += tell;
        _act();
        _value.OnChanged -= tell;
        return count;
    }

    [Fact]
    public void Only_another_content_is_a_change()
    {
        var number = new BDNumber(1);
        // Writing 1 over 1 and the second 2 are silent, which leaves one change.
        Assert.Equal(1, Count(number, () => { number.Value = 1; number.Value = 2; number.Value = 2; }));
        // NaN is not equal to itself, so both writes count.
        Assert.Equal(2, Count(number, () => { number.Value = double.NaN; number.Value = double.NaN; }));

        var text = new BDString();
        // Null and the empty string are different contents, so going from one to the other counts.
        Assert.Equal(1, Count(text, () => { text.Value = null; text.Value = ""; }));

        // Colours are compared with a tolerance: an alpha of 0.999999 passes for 1.
        var color = new BDColor(new Color(0, 0, 0, 0.999999f));
        Assert.Equal(0, Count(color, () => color.Value = Color.Black));

        var action = new BDAction { Value = text.Refresh };
        // The method group makes a new delegate, but delegates with the same target and method are
        // equal.
        Assert.Equal(0, Count(action, () => action.Value = text.Refresh));

        var array = new BDArray(new[] { 1 });
        // Arrays are compared by reference. Assigning the same array is silent, Refresh tells
        // regardless, and a new array with equal elements is another content, which gives 2.
        Assert.Equal(2, Count(array, () => { array.Value = array.Value; array.Refresh(); array.Value = new[] { 1 }; }));
    }

    [Fact]
    public void A_worked_out_value_stays_so_until_something_else_is_written()
    {
        var source = 1;
        var value = new BindingDataType<int>(() => source);
        Assert.Equal(1, value.Value);
        source = 2;
        // The function runs at each read, so the new source shows up at once, but reading tells no
        // listener.
        Assert.Equal(0, Count(value, () => Assert.Equal(2, value.Value)));
        // Writing what the function gives at that moment does not replace it, so the next read
        // still follows source to 3. Writing the different 7 does end it.
        value.Value = 2;
        source = 3;
        Assert.Equal(3, value.Value);
        value.Value = 7;
        Assert.Equal(7, value.Value);
    }

    [Fact]
    public void Other_types_see_the_same_content()
    {
        var flag = new BDBool();
        ((IBindingDataType<int>)flag).Value = 5;
        Assert.True(flag.Value);
        ((IBindingDataType<string>)flag).Value = "False";
        Assert.Equal(0f, ((IBindingDataType<float>)flag).Value);
        ((IBindingDataType<double>)flag).Value = 0.5;
        Assert.Equal("true", ((IBindingDataType<string>)flag).Value);
        // The untyped setter converts nothing: an int is refused here, although the int view above
        // accepts one.
        Assert.Throws<InvalidCastException>(() => ((IBindingDataType)flag).Value = 1);

        var number = new BDNumber();
        // Reading as int cuts toward zero (-2.9 gives -2) and limits 1e12 to int.MaxValue. NaN
        // gives 0, and positive infinity ends at int.MinValue.
        foreach (var (content, whole) in new[] { (-2.9, -2), (1e12, int.MaxValue), (double.NaN, 0), (double.PositiveInfinity, int.MinValue) })
        {
            number.Value = content;
            Assert.Equal(whole, ((IBindingDataType<int>)number).Value);
        }
        ((IBindingDataType<string>)number).Value = " 12 ";
        ((IBindingDataType<string>)number).Value = "many";
        // Text is parsed with surrounding spaces allowed, and "many", which is no number, leaves
        // the 12 in place.
        Assert.Equal(12, number.Value);

        var vector = new BDVector(new Vector4(0, 0, 0, 9));
        ((IBindingDataType<Vector3>)vector).Value = new Vector3(1, 2, 3);
        // Writing through the narrower view clears the component it lacks, so the 9 becomes 0.
        Assert.Equal(new Vector4(1, 2, 3, 0), vector.Value);

        var day = new BDEnum<DayOfWeek>(DayOfWeek.Friday);
        Assert.Equal((5, 5.0, "Friday"), (((IBindingDataType<int>)day).Value, ((IBindingDataType<double>)day).Value, ((IBindingDataType<string>)day).Value));
        ((IBindingDataType<string>)day).Value = "monday";
        // Names must match in case; "monday" is ignored and Friday stays.
        Assert.Equal(DayOfWeek.Friday, day.Value);
        ((IBindingDataType<int>)day).Value = 77;
        // A number without a member is kept and reads back as its digits.
        Assert.Equal("77", ((IBindingDataType<string>)day).Value);
        Assert.Throws<InvalidCastException>(() => ((IBindingDataType<Enum>)day).Value = ConsoleColor.Red);
    }

    [Fact]
    public void A_list_changes_only_what_differs()
    {
        var list = new BDList<string>();
        ((IBindingDataType<IList<string>>)list).Value = ["a", "x", "y"];
        var told = new List<(NotifyCollectionChangedAction, int)>();
        // The index an action does not use is -1, so the larger one is the place of the change,
        // and a Reset shows -1.
        list.Value.CollectionChanged += (_, change) => told.Add((change.Action, Math.Max(change.NewStartingIndex, change.OldStartingIndex)));
        // From a, x, y to a, b: the equal first element is left alone, x is replaced at 1 and y
        // removed at 2. Emptying the list is a Reset, and clearing it once more tells nothing.
        list.Replace(["a", "b"]);
        list.Replace([]);
        list.Clear();
        Assert.Equal([(NotifyCollectionChangedAction.Replace, 1), (NotifyCollectionChangedAction.Remove, 2), (NotifyCollectionChangedAction.Reset, -1)], told);

        // The value reports changes only of a collection that was assigned to it.
        Assert.Equal(0, Count(list, () => list.Add("c")));
        list.Value = ["d"];
        Assert.Equal(1, Count(list, () => list.Add("e")));
    }

    /// <summary>
    /// Its two numbers are bound to the elements of one array. BindNested chains their refreshing
    /// into dirty, which has to be called by hand after the array was changed in place.
    /// </summary>
    class Pair : BindingDataType<int[]>
    {
        public readonly List<string> Told = [];
        public readonly BDNumber First = new(), Second = new();
        Action dirty;

        public Pair(params int[] _content) : base(_content)
        {
            BindNested(First, content => content[0], ref dirty);
            BindNested(Second, content => content[1], ref dirty);
            // Drops whatever was recorded while the parts were being bound, so Told begins with
            // the test's own listeners.
            Told.Clear();
        }

        public void TellParts() => dirty();

        protected override void OnSubscribed() => Told.Add("watched");

        protected override void OnUnsubscribed() => Told.Add("alone");
    }

    [Fact]
    public void Parts_follow_the_whole()
    {
        var pair = new Pair(1, 2);
        pair.Value = [3, 4];
        Assert.Equal(3, pair.First.Value);
        Assert.Equal(1, Count(pair.Second, () =>
        {
            // First stays 3 and is silent while Second goes from 4 to 5. The whole counts as bound
            // although the listeners sit on its parts.
            Assert.Equal(0, Count(pair.First, () => pair.Value = [3, 5]));
            Assert.True(pair.IsBound);
        }));
        Assert.Equal(1, Count(pair.Second, () =>
        {
            // Writing into the array reaches no setter, so Second keeps 5 until TellParts.
            pair.Value[1] = 6;
            Assert.Equal(5, pair.Second.Value);
            pair.TellParts();
            Assert.Equal(6, pair.Second.Value);
        }));
        // The nested Count on First adds no entry, since the pair was already watched through
        // Second. There is one pair of entries for each outer Count.
        Assert.Equal(["watched", "alone", "watched", "alone"], pair.Told);
    }

    [PlayTest]
    public void A_watched_countdown_changes_each_second()
    {
        StartServices();
        Play.Frames(1);
        var timer = new BDTimer();
        Assert.Equal((0, "", BDTimer.TimerState.Inactive), (timer.Duration.Value, timer.TimeRemaining.Value, timer.State.Value));

        var texts = new List<string>();
        Action read = () => texts.Add(timer.TimeRemaining.Value);
        timer.TimeRemaining.OnChanged += read;
        var info = new TimerInfo(2);
        timer.Value = info;
        info.StartTimer();
        Play.Wait(4);
        // An idle timer already reads "00:00"; starting it gives "00:02", and the text then
        // changes once a second.
        Assert.Equal(["00:00", "00:02", "00:01", "00:00"], texts);
        Assert.Equal(BDTimer.TimerState.Finished, timer.State.Value);

        timer.TimeRemaining.OnChanged -= read;
        info.StartTimer();
        Play.Wait(1);
        Assert.Equal(4, texts.Count);
    }
}
