namespace Vantor.SDK;

/// <summary>Marks what may stand in a <see cref="PartialList{TSelf, TElement}"/>.</summary>
public interface IPartialListItem;
