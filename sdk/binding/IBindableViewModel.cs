namespace Vantor.SDK;

/// <summary>A view model that receives the data to show, such as an entry of a list.</summary>
public interface IBindableViewModel : IViewModel
{
    object DataContext { get; set; }
}
