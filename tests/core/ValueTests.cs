namespace Cloverfold.Tests;

public class ValueTests
{
    // The format depends on the settings, so this is a play test.
    [PlayTest]
    public void Numbers_are_shortened()
    {
        (double Number, string Text)[] cases =
        [
            (0.5, "0"), (999, "999"), (999_999, "999 999"), (1_000_000, "1M"), (1_150_000, "1.15M"), (1_234_567, "1.23M"),
            (12_345_678, "12.3M"), (120_000_000, "120M"), (999_999_999, "999M"), (1.5e12, "1.5T"), (999_999_999_999_999, "999T"),
            (1e15, "1aa"), (2e18, "2bb"), (1e93, "1Aa"), (double.NaN, "0"),
        ];
        foreach (var (number, text) in cases)
            Assert.Equal(text, number.ToStringShortened());
    }

    [PlayTest]
    public void Numbers_and_texts_are_formatted_as_servers_expect()
    {
        Assert.Equal("1 234", DoubleShortenedAttribute.SpacedNumber(1234.9));
        Assert.Equal("9 223 372 036 854 775 808", DoubleShortenedAttribute.SpacedNumber(9223372036854775808));
        Assert.Equal(("7", "1 005", "12 003 456"), (StringUtils.formatPrice(7), StringUtils.formatPrice(1005), StringUtils.formatPrice(12003456)));
        Assert.Equal("a%20b%2Bc", StringUtils.EscapeURL("a b+c"));
        Assert.Equal("5d41402abc4b2a76b9719d911017c592", StringUtils.Md5Sum("hel", "lo"));
        Assert.Equal("AéB", StringUtils.UnicodeToCharacter(@"A\u00e9\U0042"));
        for (var length = 0; length < 5; length++)
        {
            var bytes = new byte[length];
            Array.Fill(bytes, (byte)251);
            Assert.Equal(bytes, StringUtils.Decode(StringUtils.Encode(bytes)));
            Assert.Equal(bytes, StringUtils.Decode(StringUtils.Encode(bytes).TrimEnd('=')));
        }
    }

    [Fact]
    public void Versions_are_ordered_by_numbers()
    {
        Assert.True(new GameVersion("1.10.3") > new GameVersion("1.9") && new GameVersion("1,10") < new GameVersion(2, 0));
        Assert.True(new GameVersion("1.5") == 1.5004f && new GameVersion("1.10") == 1.1f && new GameVersion("1.5") != 1.502f);
        Assert.Equal("3.0", new GameVersion("3").ToString());
        Assert.Throws<FormatException>(() => new GameVersion("1.x"));
    }

    [Fact]
    public void Classes_are_found_below_their_base()
    {
        var info = ScriptInfo.Get(typeof(Number), true, true, true);
        Assert.Equal([null, typeof(Number), typeof(Parameter)], info.Subtypes);
        Assert.Equal(["noone", "Number", "Parameter"], info.Names);
        Assert.Same(info, ScriptInfo.Get(typeof(Number), true, true, true));
        Assert.Equal([typeof(Parameter)], ScriptInfo.GetOnce(typeof(Number), false, false, false).Subtypes);

        TypeSerialized none = null, chosen = new(typeof(Number));
        Assert.True(none == new TypeSerialized() && chosen != none && chosen == new TypeSerialized(typeof(Number)));
        Assert.Throws<ArgumentException>(() => new SerializedInterface<string>());
    }

    class Box(float x, float y, float width, float height) : IHasRectangle
    {
        public Rect Rect { get; } = new(x, y, width, height);
    }

    [Fact]
    public void Quad_tree_finds_what_a_plain_search_finds()
    {
        var random = new Random(5);
        var tree = new QuadTree<Box>(0, 0, 100, 100);
        var all = new List<Box>();
        for (var i = 0; i < 400; i++)
        {
            // Whole numbers, so that many edges touch.
            var box = new Box(random.Next(95), random.Next(95), random.Next(1, 9), random.Next(1, 9));
            tree.Insert(box);
            all.Add(box);
            if (i % 3 != 0)
                continue;
            var gone = all[random.Next(all.Count)];
            all.Remove(gone);
            tree.Delete(gone);
        }
        for (var i = 0; i < 200; i++)
        {
            var area = new Rect(random.Next(90), random.Next(90), random.Next(1, 60), random.Next(1, 60));
            var found = new List<Box>();
            tree.GetObjects(area, found);
            Assert.Equal(all.FindAll(box => box.Rect.Overlaps(area)).Count, found.Count);
            Assert.All(found, box => Assert.True(box.Rect.Overlaps(area)));
        }
        Assert.Equal(all.Count, tree.Count);
        foreach (var box in all)
            tree.Delete(box);
        Assert.Null(tree.TopLeftChild);
    }

    class Picture : EngineObject;

    [Fact]
    public void An_owner_destroys_what_it_owns()
    {
        System.Threading.SynchronizationContext.SetSynchronizationContext(null);
        Picture first = new(), second = new();
        var owner = new DisposeableEngineObject<Picture>(first);
        WeakEngineObject<Picture> handle = new(null), other = new(null);
        handle.Set(owner);
        other.Set(owner);
        Assert.True(handle == other && handle.Exists());
        handle.Set(second);
        other.Dispose();
        Assert.True(second == null && first != null && owner.Ref == null);
    }

    class Node : IHierarchy<Node>
    {
        readonly List<Node> children = [];
        public Node(params Node[] below)
        {
            foreach (var child in below)
            {
                children.Add(child);
                child.Parent = this;
            }
        }

        public Node Parent { get; set; }
        public int Count => children.Count;
        public Node GetChild(int _index) => children[_index];
    }

    [Fact]
    public void Hierarchies_are_walked()
    {
        Node b = new(), c = new(), a = new(b), root = new(a, c);
        Assert.Equal([a, b, c], root.EnumerableChildren(true));
        Assert.Equal([a, root], b.EnumerateParents(false));
        Assert.Same(root, b.GetRoot());
        Assert.True(root.IsChildOf(b));
        Assert.False(b.IsChildOf(b));
    }
}
