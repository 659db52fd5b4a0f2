namespace Vantor.Game;

/// <summary>One film of <see cref="UITraningAnimation"/>.</summary>
public class TraningAnimation
{
    public Animator Animation;
    public TraningAnimationEnum State;
    public CharacterPrefabs.DisplayCharacter speaker = new();
}
