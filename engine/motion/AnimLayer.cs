namespace Vantor.Engine;

/// <summary>A set of states of which one runs at a time. Layers run in parallel and should animate different things.</summary>
sealed class AnimLayer
{
    /// <summary>The layer starts in the first state.</summary>
    public readonly List<AnimState> States = [];

    /// <summary>The transitions that can be taken from any state.</summary>
    public readonly List<AnimTransition> Any = [];

    public AnimState? Find(int hash)
    {
        foreach (var state in States)
            if (state.Hash == hash)
                return state;
        return null;
    }
}
