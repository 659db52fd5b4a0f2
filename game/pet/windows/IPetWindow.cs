namespace Vantor.Game;

/// <summary>A window for one state of a pet. <see cref="UIPetRouter"/> opens and closes it.</summary>
public interface IPetWindow
{
    EntityPet Pet { get; }
    Type SupportedState { get; }

    /// <summary>Returns whether the window has opened.</summary>
    bool Open(EntityPet pet);

    void Close();

    /// <summary>The window will be closed in some seconds.</summary>
    void PreClose(float delay);
}
