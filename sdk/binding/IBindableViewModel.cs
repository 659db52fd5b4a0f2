namespace Vantor.SDK;

/// <summary>A view model that is handed what it shows, such as an entry of a list.</summary>
public interface IBindableViewModel : IViewModel
{
    object DataContext { get; set; }
}
