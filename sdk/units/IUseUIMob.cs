namespace Vantor.SDK;

/// <summary>A window that asks for a character by a key. See <see cref="CustomMobUI"/>.</summary>
public interface IUseUIMob
{
    event Action<string> OnUIMobRequest;
}
