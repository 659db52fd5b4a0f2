namespace Vantor.SDK;

/// <summary>Hands data to whatever view model a bubble carries.</summary>
public static class BubbleBindings
{
    public static bool CanBindTo<T>(this Bubble bubble) => ViewModelOf<T>(bubble) != null;

    /// <summary>Returns false when the bubble has no view model for a T.</summary>
    public static bool BindTo<T>(this Bubble bubble, T value)
    {
        if (ViewModelOf<T>(bubble) is not { } viewModel)
            return false;
        viewModel.DataContext = value;
        return true;
    }

    /// <summary>Binds the first of the values that the bubble can show.</summary>
    public static bool BindToFirst<T1, T2>(this Bubble bubble, T1 first, T2 second) => bubble.BindTo(first) || bubble.BindTo(second);

    /// <inheritdoc cref="BindToFirst{T1, T2}"/>
    public static bool BindToFirst<T1, T2, T3>(this Bubble bubble, T1 first, T2 second, T3 third) =>
        bubble.BindToFirst(first, second) || bubble.BindTo(third);

    /// <inheritdoc cref="BindToFirst{T1, T2}"/>
    public static bool BindToFirst<T1, T2, T3, T4>(this Bubble bubble, T1 first, T2 second, T3 third, T4 fourth) =>
        bubble.BindToFirst(first, second, third) || bubble.BindTo(fourth);

    /// <inheritdoc cref="BindToFirst{T1, T2}"/>
    public static bool BindToFirst<T1, T2, T3, T4, T5>(this Bubble bubble, T1 first, T2 second, T3 third, T4 fourth, T5 fifth) =>
        bubble.BindToFirst(first, second, third, fourth) || bubble.BindTo(fifth);

    static IBindableViewModel<T> ViewModelOf<T>(Bubble bubble) => bubble != null ? bubble.SceneObject.Get<IBindableViewModel<T>>() : null;
}
