namespace Vantor.SDK;

// Lets a caller change the inventory now and show the change later.
public partial class PlayerItems
{
    const float ForgottenScopeSeconds = 3;

    // The open scopes; the last one collects.
    static readonly List<EffectStack> tempStack = [];

    /// <summary>
    /// Collects the visual events of all changes until <see cref="EffectDelayEnd"/>. Scopes nest. One that is still open after three seconds
    /// plays by itself, so end it in the same call.
    /// </summary>
    public static void EffectDelayBegin()
    {
        var stack = new EffectStack();
        tempStack.Add(stack);
        Delay.CallIn(() =>
        {
            if (tempStack.Remove(stack))
                EffectDelayExecute(stack);
        }, ForgottenScopeSeconds);
    }

    /// <summary>Closes the innermost scope and returns what it has collected. Without an open scope the result is empty.</summary>
    public static EffectStack EffectDelayEnd()
    {
        if (tempStack.Count == 0)
            return new EffectStack();
        var stack = tempStack[^1];
        tempStack.RemoveAt(tempStack.Count - 1);
        return stack;
    }

    /// <summary>Raises the collected visual events, now or after some seconds. It changes no count.</summary>
    public static void EffectDelayExecute(EffectStack _stack, float _delay = -1)
    {
        if (_stack == null || Current == null)
            return;
        if (_delay > 0)
        {
            Current.CallTimeout(() => EffectDelayExecute(_stack), _delay);
            return;
        }
        foreach (var entry in _stack.Stack.ToArray())
            Current.EffectPlay(entry.ID, entry.Count, entry.Object, entry.Type, entry.IsFirstItem);
    }

    /// <summary>Shows the items as gained. It changes no count.</summary>
    public static void EffectDelayExecute(IEnumerable<IItem> _items, SceneObject _object, DisplayType displayType, float delay = -1,
        bool _isAdd = true)
    {
        var stack = new EffectStack();
        foreach (var item in _items)
            stack.Add(item.id, item.Count, _object, displayType, false);
        EffectDelayExecute(stack, delay);
    }

    /// <summary>Raises one visual event at once. It changes no count.</summary>
    public void EffectPlay(ItemData.Reference _id, double _count, SceneObject _object, DisplayType _type = DisplayType.Normal,
        bool _isFirstItem = false) => ItemUpdatedEventEnd?.Invoke(_id.ID, _count, _object, _type, _isFirstItem);

    /// <summary>One visual event that was held back.</summary>
    public class OnItemUpdateStack(int _id, double _count, SceneObject _object, DisplayType _type, bool _isFirstItem)
    {
        public int ID = _id;
        public double Count = _count;
        public SceneObject Object = _object;
        public DisplayType Type = _type;
        public bool IsFirstItem = _isFirstItem;

        public ItemData Data => Item.Get(ID);
    }

    /// <summary>Visual events that were held back. They play in the order in which they were added.</summary>
    public class EffectStack : IEnumerable<OnItemUpdateStack>
    {
        public readonly List<OnItemUpdateStack> Stack = [];

        /// <summary>Null outside the list.</summary>
        public OnItemUpdateStack this[int _i] => Stack.Get(_i);

        /// <param name="_isFirstItem">If left out: whether the player has never received the item.</param>
        public void Add(ItemData.Reference _id, double _count, SceneObject _source, DisplayType _type, bool? _isFirstItem = null) =>
            Stack.Add(new OnItemUpdateStack(_id.ID, _count, _source, _type, _isFirstItem ?? !Current.IsShownItem(_id)));

        public void Add(IItem _item, SceneObject _source, DisplayType _type, bool? _isFirstItem = null) =>
            Add(_item.Data, _item.Count, _source, _type, _isFirstItem);

        public void Add(IEnumerable<IItem> _items, SceneObject _source, DisplayType _type)
        {
            foreach (var item in _items)
                Add(item, _source, _type);
        }

        public void Remove(ItemData.Reference _id, double _count, SceneObject _source, DisplayType _type) => Add(_id, -_count, _source, _type, false);

        public void Remove(IItem _item, SceneObject _source, DisplayType _type) => Remove(_item.id, _item.Count, _source, _type);

        public void Remove(IEnumerable<IItem> _items, SceneObject _source, DisplayType _type)
        {
            foreach (var item in _items)
                Remove(item, _source, _type);
        }

        public IEnumerator<OnItemUpdateStack> GetEnumerator() => Stack.GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
