namespace Vantor.SDK;

public enum PassRewardType : byte
{
    None = 0,
    Item = 1,
    Entity = 2,
}
