namespace Vantor.Game;

/// <summary>A plain piece, which merges by its recipe. All other kinds derive from it.</summary>
public class SimpleMergeElement : IElement
{
    const string _enableKey = "act", _bubbleKey = "bub";

    [Description("what a merge onto this piece gives besides its result")] public List<Item> AdditionalDrop = [];
    [Stored, Description("false makes it a locked piece")] bool _isEnable = true;

    ElementData _elementData;

    public SimpleMergeElement() { }

    public SimpleMergeElement(ElementData data) => _elementData = data;

    public SimpleMergeElement(IElement element)
    {
        (_elementData, Recipe, Board, _isEnable, IsActivate) = (element.Data, element.Recipe, element.Board, element.IsEnable, element.IsActivate);
        if (element is SimpleMergeElement source)
            AdditionalDrop = [.. source.AdditionalDrop];
    }

    public event Action<bool> OnEnableStateChange;
    public event Action<IElement> OnStartBeingHovered, OnStopBeingHovered;

    public virtual ElementData Data => _elementData;
    public IRecipe Recipe { get; private set; }
    public IBoard Board { get; private set; }
    public virtual bool CanMove => IsEnable;
    public bool IsBubble { get; set; }
    public bool IsActivate { get; private set; }

    public virtual bool IsEnable
    {
        get => _isEnable;
        set
        {
            if (_isEnable == value)
                return;
            _isEnable = value;
            OnEnableStateChange?.Invoke(value);
        }
    }

    public virtual void Tap() { }

    public virtual bool CanDrop(IElement merged) => CanMerge(Recipe, this, merged);

    public virtual void OnDrop(IElement merged)
    {
        if (CanDrop(merged))
            Merge(Recipe, this, merged);
    }

    public virtual void OnHover(bool isHoverBegin, IElement overhover) => (isHoverBegin ? OnStartBeingHovered : OnStopBeingHovered)?.Invoke(overhover);

    public virtual IElement Clone() => new SimpleMergeElement(this);

    public virtual void Activate(IBoard board, IRecipe recipe) => (Board, Recipe, IsActivate) = (board, recipe, true);

    public virtual void DeActivate() => IsActivate = false;

    public virtual JsonObject Serialize() => new() { [_enableKey] = IsEnable, [_bubbleKey] = IsBubble };

    public virtual void Deserialize(JsonObject data)
    {
        IsActivate = false;
        IsEnable = data.Get(_enableKey, false);
        IsBubble = data.Get(_bubbleKey, false);
    }

    public override string ToString() => _elementData == null ? GetType().Name : _elementData.ObjectName;

    internal void BecomeTemplateOf(ElementData data) => _elementData = data;

    internal static bool CanMerge(IRecipe recipe, IElement target, IElement merged) => recipe != null && target != merged && recipe.CanMerge(target, merged);

    /// <summary>Merges onto the target if the recipe has a result.</summary>
    internal static void Merge(IRecipe recipe, IElement target, IElement merged)
    {
        if (recipe.Get(target, merged) is { } result)
            MergeTools.Merge(target.Board, target, merged, result);
    }
}
