namespace Vantor.SDK;

/// <summary>A block that can give its entry a picture.</summary>
public interface IPileDataIcon
{
    Sprite Icon { get; }
}
