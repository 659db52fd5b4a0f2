/*
 * Pins down how the game's own collections and list helpers behave at their edges: order among
 * equals, draws at the border of a weight, changes during a walk, and null or missing elements.
 * Each test builds its own small list and compares it with results that can be worked out by hand.
 * The randomly filled sort test uses a fixed seed, so that a failure can be repeated.
 */
namespace Cloverfold.Tests;

public class CollectionTests
{
    [Fact]
    public void Priority_list_keeps_its_order()
    {
        var list = new PriorityList<string>();
        list.Add("A");
        list.Add("B", Delay.Priority.High);
        list.Add("C");
        list.Add("D", Delay.Priority.High);
        list.Add("E", Delay.Priority.Minimum);
        // Higher priorities come first, and equal ones keep the order in which they were added. A
        // and C were given none and stand between High and Minimum.
        Assert.Equal(["B", "D", "A", "C", "E"], list);
        list.Insert(1, "A");
        // An element inserted by index takes on the priority of its surroundings, here High
        // between B and D.
        Assert.Equal(Delay.Priority.High, list.GetPriority(1));
        Assert.Equal(1, list.IndexOf("A"));
        // The list now holds A at 1 and at 3. IndexOf finds the first, but Remove takes the last,
        // so the inserted one stays.
        Assert.True(list.Remove("A"));
        Assert.Equal(["B", "A", "D", "C", "E"], list);
        // With five elements, 5 is the place just behind the last one, and inserting there is
        // refused.
        Assert.ThrowsAny<ArgumentException>(() => list.Insert(5, "F"));
    }

    /// <summary>
    /// The position is a share of the total weight. With 1, 0 and 3 the total is 4, so 0.2 lands at
    /// 0.8 within the first element, while 0.25 lands at exactly 1, which already belongs to the
    /// next one that has weight. Weightless elements are passed over even at 0 and 1, NaN ends at
    /// the last weighted element, and -1 means that nothing can be drawn.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1f, 0, 3 }, 0.2f, 0)]
    [InlineData(new[] { 1f, 0, 3 }, 0.25f, 2)]
    [InlineData(new[] { 1f, 0, 3 }, 1f, 2)]
    [InlineData(new[] { 2f, 0 }, 1f, 0)]
    [InlineData(new[] { 0f, 5 }, 0f, 1)]
    [InlineData(new[] { 0f, 0 }, 0.5f, -1)]
    [InlineData(new float[0], 0.5f, -1)]
    [InlineData(new[] { 1f, 1 }, float.NaN, 1)]
    public void Weighted_list_draws_by_weight(float[] weights, float position, int expected)
    {
        var list = new WeightedList<int>();
        foreach (var weight in weights)
            list.Add(0, weight);
        Assert.Equal(expected, list.GetRandomIndexAt(position));
    }

    /// <summary>
    /// The walk must neither skip nor repeat elements when their places shift. Removing b while at
    /// b still leads to c, and an x inserted at 0 lies behind the walk and is not visited, whereas
    /// one inserted at 2 comes next.
    /// </summary>
    [Theory]
    [InlineData("b", "add d", "abcd")]
    [InlineData("b", "remove b", "abc")]
    [InlineData("b", "insert 0", "abc")]
    [InlineData("b", "insert 2", "abxc")]
    [InlineData("a", "remove c", "ab")]
    [InlineData("a", "clear", "a")]
    public void Hot_list_may_change_while_walked(string at, string change, string expected)
    {
        var list = new HotList<string>(new List<string> { "a", "b", "c" });
        var visited = "";
        foreach (var item in list)
        {
            visited += item;
            // One walk at a time is allowed, so asking for a second enumerator throws while this
            // loop runs.
            Assert.Throws<InvalidOperationException>(() => list.GetEnumerator());
            if (item != at)
                continue;
            switch (change.Split(' '))
            {
                case ["add", var value]:
                    list.Add(value);
                    break;
                case ["remove", var value]:
                    list.Remove(value);
                    break;
                case ["insert", var index]:
                    list.Insert(int.Parse(index), "x");
                    break;
                default:
                    list.Clear();
                    break;
            }
        }
        Assert.Equal(expected, visited);
        Assert.Equal(list.Count, new List<string>(list).Count);
    }

    [Fact]
    public void Lists_are_read_and_searched_forgivingly()
    {
        int[] none = null, numbers = [1, 2, 3, 2];
        Assert.Equal((9, 9, 2, 9, 3), (none.Get(0, 9), numbers.Get(4, 9), numbers.Last(), none.First(9), numbers.GetClamped(2)));
        // IndexOf searches from the end: 2 stands at 1 and at 3, and 3 is returned.
        Assert.Equal((3, -1, -1), (ExList.IndexOf(numbers, 2), ExList.IndexOf(none, 2), ExList.IndexOf(numbers, 5)));
        Assert.Equal((2, 3), (numbers.Find(n => n % 2 == 0), numbers.IndexOf(n => n % 2 == 0)));
        // Neighbours wrap around, so the one before 1 is the last element. An unknown value such
        // as 7 leads to the first. Here the first 2 counts, which is why 3 follows it.
        Assert.Equal((1, 3, 2, 2), (numbers.GetNext(7), numbers.GetNext(2), numbers.GetPrev(1), numbers.GetPrev(3)));
        // The comparison picks the element that beats the others, and the key selector picks the
        // one with the smallest key.
        Assert.Equal((3, 1), (numbers.First((a, b) => a > b), numbers.First(n => n)));
        Assert.Equal((6, "1; 2; 3; 2", "[null]"), (new[] { 1, 2, 3 }.Aggregate((a, b) => a + b), numbers.JoinSafe(), none.JoinSafe()));
        Assert.Equal([1, 3, 2], numbers.Remove(2));
        // When nothing is removed, the same array comes back instead of a copy.
        Assert.Same(numbers, numbers.Remove(5));
    }

    [Fact]
    public void Stable_sort_keeps_equal_elements_in_order()
    {
        var random = new Random(3);
        var list = new List<(int Key, int Place)>();
        // With 500 elements and 20 keys many keys must repeat. Place records the order of adding,
        // so the strict comparison of the pairs below fails as soon as two equal keys have changed
        // places.
        for (var i = 0; i < 500; i++)
            list.Add((random.Next(20), i));
        list.StableSort((a, b) => a.Key.CompareTo(b.Key));
        for (var i = 1; i < list.Count; i++)
            Assert.True(list[i - 1].CompareTo(list[i]) < 0);
    }
}
