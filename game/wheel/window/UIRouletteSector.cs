namespace Vantor.Game;

/// <summary>One sector of the wheel. Binders show its values.</summary>
public class UIRouletteSector : SceneComponent, IViewModel
{
    public enum Modes { Off = 0, On = 1 }

    [Description("keeps the picture and the amount upright")] public LookDown lookDownLock;

    static UIRouletteSector currentlySelected;

    /// <summary>The sector under the pointer. Its mode is On.</summary>
    public static UIRouletteSector CurrentlySelected
    {
        get => currentlySelected;
        set
        {
            if (currentlySelected != null)
                currentlySelected.Mode.Value = (int)Modes.Off;
            currentlySelected = value;
            if (value != null)
                value.Mode.Value = (int)Modes.On;
        }
    }

    public BDSprite Icon { get; } = new();
    public BDString Text { get; } = new();
    public BDNumber Mode { get; } = new();
    public ICasinoReward Reward { get; private set; }

    /// <summary>The middle of its rectangle as it would lie if the sector were not turned.</summary>
    public Vector3 Center => Transform.Position + new Vector3(((RectTransform)Transform).Rect.Center, 0);

    public void Init(ICasinoReward reward) => (Reward, Icon.Value, Text.Value) = (reward, reward.GetIcon(), reward.GetText());
}
