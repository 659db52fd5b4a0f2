namespace Vantor.SDK;

/// <summary>An amount of one kind of item.</summary>
public interface IItem : ILabeledIcon
{
    int id { get; set; }
    double Count { get; set; }
    ItemData Data { get; set; }

    void CopyFrom(IItem source);

    Sprite ILabeledIcon.Icon => Data == null ? null : Data.Icon;
    string ILabeledIcon.Label => Count.ToStringShortened();
}
