namespace Cloverfold.Tests;

public interface IRule;

public sealed class LevelRule : IRule
{
    public int level = 1;
}

public sealed class AllRules : IRule
{
    public List<IRule> rules = [];
}

public sealed class Step : IStored
{
    public string name;
    public Step next;
    public Action Unstored;
    public int Notices { get; private set; }

    public void AfterLoaded() => Notices++;
}

public sealed class Price : IMadeFromText
{
    [Stored] int coins;

    public int Coins => coins;

    public void MakeFromText(string text) =>
        coins = text.EndsWith('c') && int.TryParse(text[..^1], out var value) ? value : throw new FormatException($"'{text}' is no price");
}

[AssetHome("crops")]
[DefaultAsset("next", "after")]
public sealed class Crop : DataAsset
{
    public int id = -1;

    [Description("seconds until it is ripe")]
    public float time = 60;

    [StoredAs("cost")] public Price price;
    public IRule rule;
    public List<Step> steps;
    public Crop next;
    public Color color = Color.White;

    public static string Log = "";

    protected override void WhenCreated() => Log += $"{ObjectName} created {next}, ";
    protected override void WhenEnabled() => Log += $"{ObjectName} enabled, ";
    protected override void WhenDisabled() => Log += $"{ObjectName} disabled, ";
    protected override void WhenDestroyed() => Log += $"{ObjectName} destroyed, ";
}

public sealed class Crops : DataAsset
{
    [Continued] public Step[] steps;
    public List<Crop> entries;
    public Crop first;
}

public sealed class Shop : SceneComponent, ITemplateLoaded
{
    public static event Action<string> Called;
    public static int Listeners => Called?.GetInvocationList().Length ?? 0;

    public string title;
    public SceneObject body;
    public Shelf shelf;
    public Crop crop;
    public List<int> sizes;
    public Step step;
    public DesignerEvent Opened = new();
    public DesignerEvent<int> Sold = new();

    public int ChildrenAtLoad { get; private set; }
    public string Heard = "";

    public void TemplateLoaded() => ChildrenAtLoad = Transform.ChildCount;
    public void Open() => Heard += "open ";
    public void Say(string text) => Heard += text + " ";
    public void Sell(int count) => Heard += count + " ";
    protected override void WhenCreated() => Called += Say;
    protected override void WhenDestroyed() => Called -= Say;
}

public sealed class Kiosk : SceneComponent
{
    [MayBeLeftOut] public Shop keeper;
    [MayBeLeftOut] public SceneObject sign;
}

public sealed class Shelf : SceneComponent
{
    public float Width = 5;
    public Vector2 Gap;
}
