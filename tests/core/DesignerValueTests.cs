/*
 * Checks that values written as plain text in content files become typed fields, survive cloning
 * and are found through their shared instances. The test writes its own content folder, opens it
 * as the asset store and then reads Prices and the styles database. The handler for data problems
 * is added before Prices is first read, because a problem found earlier would be missed.
 */
namespace Cloverfold.Tests;

public class DesignerValueTests
{
    public class Shape : CustomEnum<int>
    {
        public static readonly Shape Drop = new(4), Clock = new(5);
        public Shape() { }
        public Shape(int value) : base(value) { }
    }

    public class ShapeNames : IEnumDictionary<Shape, int, string>;

    public class Prices : DataAssetInstance<Prices>
    {
        public Expression Price, Broken;
        public WeightedList<string> Rewards;
        public Shape Shape;
        public ShapeNames Names;
        public TypeSerialized Window;
        public StringHashed Trigger;
        public IntPair Range;
    }

    /// <summary>
    /// Its file comes first by name and also holds a Prices by inheritance. Prices.Instance must
    /// still be the one of the exact type, with a price of 700 for level 7 and not 1.
    /// </summary>
    public class OldPrices : Prices;

    public class Styles : MiniDatabase<MiniDatabaseSettings>;

    [PlayTest]
    public void Designers_write_values_as_texts()
    {
        var content = Directory.CreateDirectory(Path.Combine(AppFiles.DataFolder, "content")).FullName;
        File.WriteAllText(Path.Combine(content, "a-old.yaml"), "!OldPrices\nPrice: 1\n");
        File.WriteAllText(Path.Combine(content, "prices.yaml"), """
            !Prices
            Price: L * 100
            Broken: 2 * -3
            Rewards: { values: [coin, gem], weights: [0, 2] }
            Shape: Clock
            Names: { entries: { Drop: falling, Clock: ticking } }
            Window: Expression
            Trigger: Open
            Range: { Left: 2, Right: 2 }
            """);
        File.WriteAllText(Path.Combine(content, "styles.yaml"), "Styles: { AllSettings: [{ Name: big, Index: 3 }, { Name: small, Index: 3 }] }\n");
        AssetStore.Open(content);
        var problems = new List<DataProblem>();
        DataProblems.Found += problems.Add;

        var prices = Prices.Instance;

        Assert.Equal(700, prices.Price.Evaluate(new("L", 7)));
        // A broken formula evaluates to 0 and is reported once, with its place in the file: Broken
        // stands in the third line, counting the type tag as the first.
        Assert.Equal(0, prices.Broken.Evaluate());
        Assert.Equal(3, Assert.Single(problems).Line);
        // Coin has weight 0, so the random draw can give nothing but gem. The range from 2 to 2
        // further down is fixed in the same way.
        Assert.Equal("gem", prices.Rewards.GetRandom());
        Assert.Equal("ticking", prices.Names.Get(prices.Shape));
        Assert.Null(prices.Names[9]);
        Assert.Equal(typeof(Expression), prices.Window.Type);
        Assert.Equal((Maths.Hash("Open"), 2), (prices.Trigger.Hash, prices.Range.GetRandom()));

        var copy = EngineObject.Clone(prices);
        Assert.Equal("gem", copy.Rewards.GetRandom());
        Assert.Equal((typeof(Expression), Shape.Clock), (copy.Window.Type, copy.Shape));
        Assert.Equal(700, ExSystemObject.DeepCloneAdvanced(prices.Price).Evaluate(new("L", 7)));

        // The database has no instance until its object is cloned into the scene, so this check
        // must come before the next step.
        Assert.Null(MiniDatabase<MiniDatabaseSettings>.Instance);
        AssetStore.Load<SceneObject>("styles").Clone(null, active: true);
        // Both settings have index 3, and the first one written wins. An index that nobody has
        // gives null.
        Assert.Equal("big", MiniDatabase<MiniDatabaseSettings>.Instance[3].Name);
        Assert.Null(MiniDatabase<MiniDatabaseSettings>.Instance[4]);
        Assert.NotNull(MiniDatabase.GetInstance(typeof(Styles)));
    }
}
