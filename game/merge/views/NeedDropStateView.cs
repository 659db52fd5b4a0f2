namespace Vantor.Game;

/// <summary>Shows the first piece that a piece is waiting for.</summary>
public class NeedDropStateView : StateView<NeedDropToNext>
{
    [Stored] Image wanted;

    protected override void OnInitialize()
    {
        if (CurrentState.FirstOpenNeed is { } need)
            wanted.Sprite = need.data.EntryIcon;
    }
}
