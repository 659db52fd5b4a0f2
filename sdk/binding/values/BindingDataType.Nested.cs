namespace Vantor.SDK;

public partial class BindingDataType<T>
{
    /// <summary>
    /// Makes another value show a part of this one's content: pushed at each change while somebody watches the part, worked
    /// out at each read otherwise. Called once for each part, in the constructor.
    /// </summary>
    protected void BindNested<TValue>(BindingDataType<TValue> _binding, Func<T, TValue> _getValue)
    {
        Action unused = null;
        BindNested(_binding, _getValue, ref unused);
    }

    /// <summary>Calling <paramref name="_markDirty"/> later brings the watched parts up to date, for when the content changed inside.</summary>
    protected void BindNested<TValue>(BindingDataType<TValue> _binding, Func<T, TValue> _getValue, ref Action _markDirty)
    {
        var link = new Nested<TValue>(this, _binding, _getValue);
        _binding.onSubscribersChanged = link.SubscribersChanged;
        link.SubscribersChanged(_binding.IsBound);
        _markDirty += link.MarkDirty;
    }

    /// <summary>A value worked out at each read; calling <paramref name="_onChanged"/> later tells its watchers to read again.</summary>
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
                // Not a write: whoever begins to watch reads the part anyway.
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
