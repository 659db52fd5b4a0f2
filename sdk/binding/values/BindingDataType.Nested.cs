namespace Vantor.SDK;

public partial class BindingDataType<T>
{
    /// <summary>
    /// Binds another value to a part of this one. The part is updated on each change while it has subscribers, and computed on
    /// each read otherwise. Call this once for each part, in the constructor.
    /// </summary>
    protected void BindNested<TValue>(BindingDataType<TValue> _binding, Func<T, TValue> _getValue)
    {
        Action unused = null;
        BindNested(_binding, _getValue, ref unused);
    }

    /// <summary>
    /// Calling <paramref name="_markDirty"/> later updates the parts that have subscribers. Use it when the value was modified
    /// in place.
    /// </summary>
    protected void BindNested<TValue>(BindingDataType<TValue> _binding, Func<T, TValue> _getValue, ref Action _markDirty)
    {
        var link = new Nested<TValue>(this, _binding, _getValue);
        _binding.onSubscribersChanged = link.SubscribersChanged;
        link.SubscribersChanged(_binding.IsBound);
        _markDirty += link.MarkDirty;
    }

    /// <summary>
    /// Creates a value that is computed on each read. Calling <paramref name="_onChanged"/> later notifies its subscribers.
    /// </summary>
    protected static TBinding CreateBound<TBinding, TValue>(Func<TValue> _getValue, ref Action _onChanged)
        where TBinding : BindingDataType<TValue>, new()
    {
        var binding = new TBinding { valueGetter = _getValue };
        _onChanged += binding.CallOnChanged;
        return binding;
    }

    sealed class Nested<TValue>(BindingDataType<T> outer, BindingDataType<TValue> part, Func<T, TValue> getValue)
    {
        public void SubscribersChanged(bool _isWatched)
        {
            if (_isWatched)
            {
                outer.OnChanged += Update;
                part.valueGetter = null;
                // This raises no event, because a new subscriber reads the part anyway.
                part.value = Extract();
            }
            else
            {
                outer.OnChanged -= Update;
                part.valueGetter = Extract;
            }
        }

        public void MarkDirty()
        {
            if (part.valueGetter == null)
                Update();
        }

        TValue Extract() => getValue(outer.Value);

        void Update() => part.Value = Extract();
    }
}
