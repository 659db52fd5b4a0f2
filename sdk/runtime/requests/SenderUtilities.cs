namespace Vantor.SDK;

/// <summary>Reads the tags of senders.</summary>
public static class SenderUtilities
{
    public static bool IsMatch(this ISender _sender, ISenderTag _tag) => _sender.IsMatch(_tag);

    public static bool IsMatch(this ISender _sender, IEnumerable<ISenderTag> _tags, MatchType _comparison)
    {
        if (_comparison is not (MatchType.All or MatchType.Any))
            return false;
        // The first tag that gives this result decides the outcome.
        var deciding = _comparison == MatchType.Any;
        foreach (var tag in _tags)
            if (_sender.IsMatch(tag) == deciding)
                return deciding;
        return !deciding;
    }

    /// <summary>Returns no tags for a null sender.</summary>
    public static IEnumerable<T> FindTags<T>(this ISender _sender)
    {
        if (_sender != null)
            foreach (var tag in _sender.GetTags())
                if (tag is T found)
                    yield return found;
    }

    /// <summary>The first one, or null.</summary>
    public static T FindTag<T>(this ISender _sender)
    {
        foreach (var tag in FindTags<T>(_sender))
            return tag;
        return default;
    }

    /// <summary>Returns the scene object that represents the sender on screen, or null.</summary>
    public static SceneObject FindViewObject(this ISender _sender)
    {
        if (ExGameObject.TryGetGameObject(_sender, out var own))
            return own;
        foreach (var tag in FindTags<IObjectGetter>(_sender))
            if (tag.GetGameObject() is var view && view != null)
                return view;
        return null;
    }
}
