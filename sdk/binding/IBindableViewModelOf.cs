namespace Vantor.SDK;

/// <summary>Shows a T. Other data given through the untyped face is ignored, none included.</summary>
public interface IBindableViewModel<T> : IBindableViewModel
{
    new T DataContext { get; set; }

    object IBindableViewModel.DataContext
    {
        get => DataContext;
        set
        {
            if (value is T data)
                DataContext = data;
        }
    }
}
