/*
 * Checks the conversions, deep copies and delegate calls that ExSystemObject and its companions
 * offer. The conversion test walks through a table of inputs and results. The copy test builds a
 * graph of Node objects with shared, cyclic and hashed references and looks at the same places in
 * the copy. The last test counts calls to show which handlers ran.
 */
namespace Cloverfold.Tests;

public class ConversionTests
{
    /// <summary>
    /// A null result means that the cast must report failure and hand back null. Halves go to the
    /// even neighbour, so 2.5 gives 2 and 3.5 gives 4, while 1e10 does not fit into an int and
    /// fails. Enum names are case sensitive, but a number without a name, such as 77, is accepted.
    /// The comma counts as a group separator, so 1,5 reads as 15.
    /// </summary>
    [Fact]
    public void Converts_as_saves_need_it()
    {
        (object From, Type To, object Expected)[] cases =
        [
            (5L, typeof(int), 5), (5L, typeof(string), "5"), (5L, typeof(bool), true), (5L, typeof(DayOfWeek), DayOfWeek.Friday),
            (77L, typeof(DayOfWeek), (DayOfWeek)77), (2.5, typeof(int), 2), (3.5, typeof(int), 4), (1e10, typeof(int), null),
            (2.5, typeof(DayOfWeek), null), ("Friday", typeof(DayOfWeek), DayOfWeek.Friday), ("friday", typeof(DayOfWeek), null),
            ("1.5", typeof(int), null), ("1.5", typeof(double), 1.5), ("1,5", typeof(double), 15.0), ("true", typeof(bool), true),
            ("1", typeof(bool), null), (true, typeof(string), "True"), (1 / 3.0, typeof(string), "0.333333333333333"),
            (new JsonArray(), typeof(JsonObject), null), ("x", typeof(JsonObject), null), (null, typeof(int), null),
        ];
        foreach (var (from, to, expected) in cases)
        {
            Assert.Equal(expected != null, ExSystemObject.TryCast(from, to, out var value));
            Assert.Equal(expected, value);
        }
    }

    class Node
    {
        public List<int> A, B;
        public Node Next;
        /// <summary>
        /// Set from the start, so that null in the copy shows that delegates are left out.
        /// </summary>
        public Action Callback = () => { };
        /// <summary>
        /// Node has no equality of its own, so keys are hashed by reference. A copied key has
        /// another hash, and the copied table must be filled anew for lookups to work.
        /// </summary>
        public Dictionary<object, string> ByIdentity = [];
        public HashSet<object> Known = [];
        public WeightedList<int> Weighted = new() { 5 };
        public Expression Price = new("max(L, 2)");
        readonly string hidden = "kept";
        public string Hidden => hidden;
    }

    /// <summary>
    /// Held in a field of type Node, it shows that the copy keeps the runtime type.
    /// </summary>
    class Leaf : Node;

    [Fact]
    public void A_deep_copy_keeps_shared_objects_and_cycles()
    {
        var list = new List<int> { 1, 2 };
        var original = new Node { A = list, B = list, Next = new Leaf() };
        original.Next.Next = original;
        original.ByIdentity[original.Next] = "leaf";
        original.Known.Add(original);
        // Evaluating first leaves a parsed formula with an argument of 1 behind. The copy must
        // still work with a new one: max(3, 2) gives 3.
        original.Price.Evaluate(new("L", 1));

        var copy = ExSystemObject.DeepCloneAdvanced(original);

        Assert.NotSame(list, copy.A);
        Assert.Equal(list, copy.A);
        Assert.Same(copy.A, copy.B);
        Assert.Same(copy, copy.Next.Next);
        Assert.IsType<Leaf>(copy.Next);
        Assert.Null(copy.Callback);
        Assert.Equal("kept", copy.Hidden);
        Assert.Equal([5], copy.Weighted);
        Assert.Equal("leaf", copy.ByIdentity[copy.Next]);
        Assert.Contains(copy, copy.Known);
        Assert.Equal(3, copy.Price.Evaluate(new("L", 3)));
    }

    [Fact]
    public void Every_handler_is_called_and_asked()
    {
        var calls = "";
        Action<int> action = n => calls += n;
        action += _ => throw new InvalidOperationException("second");
        action += n => calls += n + 1;
        // TryExecute goes on after the handler that throws and returns the error as text, so the
        // first adds 1 and the third adds 2. Execute below stops at the error, which adds just one
        // more 1.
        Assert.Contains("second", action.TryExecute(1));
        Assert.Equal("12", calls);
        Assert.Throws<InvalidOperationException>(() => action.Execute(1));
        Assert.Equal("121", calls);

        var asked = 0;
        Func<bool> question = () => ++asked % 2 == 1;
        // This makes three handlers, which answer true, false, true in the first round and false,
        // true, false in the second. A count of 6 shows that all are asked in both rounds, even
        // once the answer is settled.
        question += question + question;
        Assert.True(question.Execute());
        Assert.False(question.Execute(ExGenericDelegates.FuncMode.All));
        Assert.Equal(6, asked);
        Assert.True(((Func<bool>)null).Execute(ExGenericDelegates.FuncMode.All, true));
    }
}
