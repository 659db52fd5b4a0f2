namespace Vantor.SDK;

/// <summary>Hands a value on to the view model of a part: `BindViewModel: { owner: ShopWindow, key: Offer }`.</summary>
public class BindViewModel : BindLabel<object, SceneComponent, IBindingDataType>
{
    protected override SceneComponent FindTarget() => SceneObject.Get<IBindableViewModel>() as SceneComponent;

    protected override void Render()
    {
        if (target is IBindableViewModel viewModel)
            viewModel.DataContext = Value;
    }
}
