namespace Vantor.SDK;

/// <summary>Passes a value to a nested view model: `BindViewModel: { owner: ShopWindow, key: Offer }`.</summary>
public class BindViewModel : BindLabel<object, SceneComponent, IBindingDataType>
{
    protected override SceneComponent FindTarget() => SceneObject.Get<IBindableViewModel>() as SceneComponent;

    protected override void Render()
    {
        if (target is IBindableViewModel viewModel)
            viewModel.DataContext = Value;
    }
}
