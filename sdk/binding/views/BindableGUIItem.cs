namespace Vantor.SDK;

/// <summary>
/// A list entry that shows a T. Its bindable properties are filled in <see cref="ApplyData"/>. Other components can also
/// subscribe to its data.
/// </summary>
public abstract class BindableGUIItem<T> : GUIItem, IBindableViewModel<T>, IBindingDataType<T>
{
    T dataContext;

    /// <summary>Raised when the data has changed, after the entry has applied it.</summary>
    public virtual event Action OnChanged;

    public virtual T DataContext
    {
        get => dataContext;
        set => Init(value);
    }

    public virtual T Value
    {
        get => DataContext;
        set => DataContext = value;
    }

    object IBindableViewModel.DataContext
    {
        get => DataContext;
        set => DataContext = (T)value;
    }

    object IBindingDataType.Value
    {
        get => DataContext;
        set => DataContext = (T)value;
    }

    public virtual bool IsBound => OnChanged != null;

    public virtual void Refresh() => OnChanged?.Invoke();

    public void Init(T data)
    {
        OnBeforeApplyData(dataContext, data);
        dataContext = data;
        base.Init();
        ApplyData(data);
        Refresh();
    }

    protected abstract void ApplyData(T data);

    protected virtual void OnBeforeApplyData(T dataOld, T dataNew) { }
}
