namespace Vantor.SDK;

public enum QuestCategory
{
    Generic = 0,
    Story = 1,
    Character = 2,
    Special = 3,
}
