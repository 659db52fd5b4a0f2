namespace Vantor.Game;

public abstract partial class UIFeedBase
{
    /// <summary>What a production window shows in one redraw.</summary>
    public class FeedUIResult
    {
        /// <summary>When it is set, a basket cell with this picture comes before the recipes.</summary>
        public Sprite HarvestSprite;

        public bool HarvestActive = true;
        public List<ItemCraftData> Receipes;
        public bool ShowRecipeItemCount = true;

        /// <summary>Cells show the ingredient with this number, counted from 1; 0 shows the product.</summary>
        public sbyte ShowRecipeComponent;

        public bool RecipesActive = true;

        /// <summary>When it is set, the job timer window is shown for these queues.</summary>
        public ComponentJobQueueData[] ProgressbarTargets;

        /// <summary>The window closes when it has neither a basket nor recipes.</summary>
        public bool AutoClose = true;

        /// <summary>The job timer follows the job that ends first instead of the first queue.</summary>
        public bool AutoMainTarget = true;

        /// <summary>The first recipe above the player's level ends the page.</summary>
        public bool HideHighLevelItems = true;

        public List<CustomSettings> CustomSettingList;

        /// <summary>Creates the entry when there is none.</summary>
        public CustomSettings GetSettings(int itemId)
        {
            var found = ItemFindSettings(itemId);
            if (found == null)
                (CustomSettingList ??= []).Add(found = new CustomSettings { Item = itemId });
            return found;
        }

        public CustomSettings ItemFindSettings(int itemId) => CustomSettingList?.Find(custom => custom.Item == itemId);

        public void ItemSetActive(int itemId, bool isActive) => GetSettings(itemId).IsActive = isActive;

        /// <summary>Lets the item's cell count down to its next unit, if one is growing back.</summary>
        public void ItemShowRegeneration(ItemData item)
        {
            if (ItemRegenerators.Current.GetDataForItem(item) is { SecondsTill: >= 1 } next)
                ItemSetTimer(item.ID, Clocks.time + next.SecondsTill, next.Timer);
        }

        public void ItemSetTimer(int itemId, long timeEnd, int length)
        {
            var custom = GetSettings(itemId);
            (custom.Timer, custom.TimerLength) = (timeEnd, length);
        }

        public void ItemSetInactiveText(int itemId, string text) => GetSettings(itemId).CustomInactiveText = text;

        public void ItemShowItemCount(int itemId, bool show) => GetSettings(itemId).ShowItemCount = show;

        public void ItemShowRecipeItemCount(int itemId, bool show) => GetSettings(itemId).ShowRecipeItemCount = show;

        /// <summary>How the cell of one item differs from the others.</summary>
        public class CustomSettings
        {
            public int Item;
            public bool? IsActive;
            public string CustomInactiveText;

            /// <summary>Shows how many the player owns.</summary>
            public bool? ShowItemCount;

            /// <summary>Shows how many are needed.</summary>
            public bool ShowRecipeItemCount;

            /// <summary>The second of the clock at which the cell's timer ends.</summary>
            public long Timer = -1;

            public int TimerLength = -1;
        }
    }
}
