namespace Vantor.Engine;

/// <summary>The states of which one at a time runs. Layers run side by side and should move different things.</summary>
sealed class AnimLayer
{
    /// <summary>The first one is where the layer begins.</summary>
    public readonly List<AnimState> States = [];

    /// <summary>The transitions that can be taken from any state.</summary>
    public readonly List<AnimTransition> Any = [];

    public AnimState? Find(int hash)
    {
        foreach (var state in States)
            if (state.Hash == hash) return state;
        return null;
    }
}
