namespace Vantor.Game;

/// <summary>A tool that is dropped on a piece and moves it one level along its chain. Two equal tools pool their charges.</summary>
public class LevelConverterElement : SimpleMergeElement
{
    public enum Direction
    {
        Down = 0,
        Up = 1,
    }

    [Stored] Direction convertDirection;
    [Stored, Description("how many more pieces come out than one")] int duplicateCount;
    [Stored, Description("pieces that it refuses")] List<ElementData> bannedRecipes = [];
    [Stored, Sound] string successfulConvertSound = "";
    [Stored, Description("the key of the message when the chain has no level in that direction")] string convertLevelLocale = "";
    [Stored, Description("the key of the message for a piece with states, such as a source")] string convertStateElementLocale = "";
    [Stored, Description("the key of the question before it acts; empty for none")] string convertAskLocale = "";
    [Stored, Description("the key of the message for a refused piece")] string convertBannedLocale = "";
    [Stored, Description("the charges of a new tool")] int baseChargesCount = 1;

    public LevelConverterElement() { }

    public LevelConverterElement(IElement element, LevelConverterData data) : base(element)
    {
        (convertDirection, duplicateCount, baseChargesCount) = (data.ConvertDirection, data.DuplicateCount, data.BaseChargesCount);
        (successfulConvertSound, convertAskLocale, convertLevelLocale) = (data.SuccessfulConvertSound, data.ConvertAskLocale, data.ConvertLevelLocale);
        (convertStateElementLocale, convertBannedLocale) = (data.ConvertStateElementLocale, data.ConvertBannedLocale);
    }

    /// <summary>The list holds the new pieces. Those that found no cell are in the funnel.</summary>
    public static event Action<IBoard, List<IElement>> OnConvert;

    /// <summary>The arguments are the tool, the result, the action for "yes" and the key of the question.</summary>
    public static event Action<Item, Item, Action, string> OnAsk;

    public event Action OnChargesCountChanged;

    public Direction ConvertDirection => convertDirection;
    public List<ElementData> BannedRecipes => bannedRecipes;
    public int BaseChargesCount => baseChargesCount;

    /// <summary>0 until the tool is placed for the first time.</summary>
    public int ChargesCount { get; private set; }

    public static void ErrorWindow(string locale) => GUIController.ShowDialog("warning".Localize(),
        [GUIController.AddTextLabel(locale.Localize()), GUIController.AddButtonDefault("ok".Localize(), null), GUIController.AddBackgroundAlt()]);

    public void AddToBlackList(ElementData item) => bannedRecipes.AddOnce<ElementData>(item);

    public override IElement Clone()
    {
        var data = new LevelConverterData(successfulConvertSound, convertAskLocale, convertLevelLocale, convertStateElementLocale, convertBannedLocale,
            baseChargesCount, duplicateCount, convertDirection);
        return new LevelConverterElement(this, data) { bannedRecipes = [.. bannedRecipes] };
    }

    public override void Activate(IBoard board, IRecipe recipe)
    {
        base.Activate(board, recipe);
        if (ChargesCount == 0)
            ChargesCount = baseChargesCount;
    }

    public override bool CanDrop(IElement merged) => merged != this && merged.Data == Data;

    public override void OnDrop(IElement merged)
    {
        if (!CanDrop(merged) || merged is not LevelConverterElement other)
            return;
        ChargesCount += other.ChargesCount == 0 ? other.baseChargesCount : other.ChargesCount;
        Board.Remove(other);
        MergeTools.CallMergeEffect(Board, this);
        OnChargesCountChanged?.Invoke();
    }

    /// <summary>Converts the piece or asks whether to do so. Returns false, after telling the player why, when the piece is refused.</summary>
    public bool TryConvertLevel(IElement elementToConvert)
    {
        if (elementToConvert.Recipe == null || !elementToConvert.IsEnable)
            return false;
        if (MergeTools.CanConvertItem(this, elementToConvert))
        {
            TrySpawnElement(ResultFor(elementToConvert), elementToConvert);
            return true;
        }
        var message = elementToConvert is StateMergeElement ? convertStateElementLocale
            : bannedRecipes.Contains(elementToConvert.Data) ? convertBannedLocale : convertLevelLocale;
        if (!string.IsNullOrEmpty(message))
            ErrorWindow(message);
        return false;
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["chc"] = ChargesCount;
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        base.Deserialize(data);
        ChargesCount = data.Get("chc", 0);
    }

    /// <summary>The neighbour of the piece in its chain, or null at the end of the chain.</summary>
    internal ElementData ResultFor(IElement element)
    {
        var chain = element.Recipe.Elements;
        return chain.Get(chain.IndexOf(element.Data) + (convertDirection == Direction.Up ? 1 : -1));
    }

    void TrySpawnElement(ElementData result, IElement target)
    {
        if (string.IsNullOrEmpty(convertAskLocale))
            SpawnElement(result, target);
        else
            OnAsk?.Invoke(new Item(Data.Item, 1), new Item(result.Item, duplicateCount + 1), () => SpawnElement(result, target), convertAskLocale);
        Board.Restore(this);
    }

    void SpawnElement(ElementData result, IElement target)
    {
        // Either may have left the board while the player was being asked.
        if (!IsActivate || !target.IsActivate)
            return;
        Board.Remove(target);
        if (ChargesCount < 2)
            Board.Remove(this);
        else
        {
            ChargesCount--;
            OnChargesCountChanged?.Invoke();
        }
        var created = new List<IElement>();
        for (var i = 0; i <= duplicateCount; i++)
        {
            created.Add(result.GetElementCopy());
            Board.AddOrQueue(created[i]);
        }
        Sound.Play(successfulConvertSound);
        OnConvert?.Invoke(Board, created);
    }

    public record LevelConverterData(string SuccessfulConvertSound, string ConvertAskLocale, string ConvertLevelLocale, string ConvertStateElementLocale,
        string ConvertBannedLocale, int BaseChargesCount, int DuplicateCount, Direction ConvertDirection);
}
