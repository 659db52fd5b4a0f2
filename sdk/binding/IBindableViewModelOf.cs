namespace Vantor.SDK;

/// <summary>A view model that shows a T. Null and data of other types passed through the untyped interface are ignored.</summary>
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
