namespace Vantor.SDK;

/// <summary>Asks the store to let the player rate the game. This class is not connected to any store.</summary>
public class IAPReview : SceneComponent
{
    public static IAPReview Instance { get; private set; }

    /// <summary>Asks for a review. The callback is told whether the store has shown its prompt.</summary>
    public virtual void Review(Action<bool> OnCompleteAction) => OnCompleteAction.Execute(false);

    protected override void WhenCreated() => Instance = this;
}
