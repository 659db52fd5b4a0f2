/*
 * Makes one order from a generator's settings. The constructor fixes what the whole order shares:
 * the formula arguments, the total price and the quest to fill. Run then picks goods, shares the
 * total price among them as counts, turns them into tasks and adds currencies, and perhaps items,
 * as rewards. The steps hand on TempItems, which join a drawn entry to its unit prices and count.
 * Run appends to the quest and to unitPriceSum, so a Generation serves for one call of it.
 */
namespace Vantor.Game;

public partial class TaskData
{
    /// <summary>One kind of item that was drawn for an order.</summary>
    sealed class TempItem
    {
        public readonly Item Item;
        public readonly WeightedItem Source;
        public readonly double CalculatedPriceTask, CalculatedPriceReward;

        public TempItem(WeightedItem source, TaskDatabase.CategorySettings settings)
        {
            Source = source;
            Item = new Item(source.Item, 1);
            CalculatedPriceTask = UnitPrice(settings.TaskPositionPrice);
            CalculatedPriceReward = UnitPrice(settings.RewardPositionPrice);
        }

        public WeightedItems Group => Source.SourceList;

        double UnitPrice(Expression formula) => formula.IsDefined() ? (float)formula.Evaluate(GetItemInfo(Source.Item)) : Source.Item.BasicPrice;
    }

    /// <summary>The making of one order.</summary>
    sealed class Generation
    {
        // A count that differs from its estimate by more than this moves value to the other goods.
        const double CountTolerance = 0.2;

        readonly TaskData generator;
        readonly TaskDatabase.CategorySettings settings;
        readonly List<Expression.Arg> arguments;
        readonly QuestInfo quest;
        readonly double totalPrice;
        double unitPriceSum;

        public Generation(TaskData generator, Expression.Arg[] customArguments)
        {
            this.generator = generator;
            settings = generator.Settings;
            quest = new QuestInfo { Owner = generator, State = QuestState.Active };
            // R is drawn once here, so each formula that gets these arguments sees the same
            // number, unlike r in Count.
            arguments = [.. generator.Arguments, .. customArguments ?? [], new("R", Dice.Value), new("L", ReferenceLevel)];
            totalPrice = settings.TaskPrice.Evaluate(arguments);
        }

        public QuestInfo Run(ItemData target, bool separateTasks, List<QuestInfo> others)
        {
            var offered = generator.RequestList.ParseList(settings.TaskWeightFormula, arguments);
            List<TempItem> positions;
            // A given target skips the drawing, along with the limits on positions and size. It
            // must still be in the parsed list: if its groups are all above the player's level,
            // for instance, the result is null.
            if (target == null)
                positions = Pick(offered, settings.TaskPositionsMax, settings.TaskSize, others);
            else if (WeightedList.Find(offered, target) is { } entry)
                positions = [new TempItem(entry, settings)];
            else
                return null;

            CountGoods(positions);
            foreach (var position in positions)
            {
                // Rewards are worked out from this rounded count, so they match what the task asks
                // for. Counts are at least 1 by now, so none rounds to zero.
                position.Item.Count = Math.Round(position.Item.Count);
                quest.Tasks.Add(new QuestTask(position.Item));
                // Sums prices per piece: goods at 10 and 25 give 35 whatever their counts. The sum
                // must be complete before AddRewards, which passes it to formulas as RW.
                unitPriceSum += position.CalculatedPriceTask;
            }
            if (!separateTasks)
            {
                AddRewards(positions);
                quest.Tasks.Shuffle();
                return quest;
            }
            for (var i = 0; i < positions.Count; i++)
            {
                // A null parts the rewards of one task from those of the next, as in [a, a, null,
                // b]. The tasks are not shuffled in this case, because these groups follow their
                // order.
                if (i > 0)
                    quest.Rewards.Add(null);
                AddRewards([positions[i]]);
            }
            return quest;
        }

        static float SizeOf(List<TempItem> positions)
        {
            var sum = 0f;
            foreach (var position in positions)
                sum += position.Group.Size;
            return sum;
        }

        // An item without a price divides by zero.
        static double AtLeastOne(double count) => double.IsFinite(count) ? Math.Max(1, count) : 1;

        /// <summary>
        /// Draws something that these orders do not ask for, as long as there is anything else. What the last of them ask for is left out first.
        /// </summary>
        static WeightedItem Draw(WeightedList.ParsedList offered, List<QuestInfo> others)
        {
            var left = offered.List;
            for (var i = others.Count - 1; i >= 0; i--)
                foreach (var task in others[i].Tasks)
                    if (left.FindAll(entry => entry.Item != task.Data) is { Count: > 0 } rest)
                        left = rest;
            // The entries are shared, and find their place in the whole line again when one of them is used.
            var line = new WeightedList.ParsedList();
            left.ForEach(line.Append);
            return WeightedList.FindRandom(line);
        }

        List<TempItem> Pick(WeightedList.ParsedList offered, Expression mostPositions, Expression sizeBudget, List<QuestInfo> others)
        {
            var budget = (float)sizeBudget.Evaluate(arguments);
            var most = mostPositions.EvaluateToInt(arguments);
            var positions = new List<TempItem>();
            // Only orders that ask for everything picked so far steer the next draw; at first that
            // is all of them. If another order asks for wheat and corn, corn is avoided after
            // wheat but not after eggs.
            while (positions.Count < most && Draw(offered, others.FindAll(IsAlike)) is { } entry)
            {
                // The entry is used up even if it is too big, which makes the loop end. With a
                // budget of 3 and a 2 picked, another 2 is passed over, but a 1 can still follow.
                offered.Use(entry);
                if (SizeOf(positions) + entry.SourceList.Size <= budget)
                    positions.Add(new TempItem(entry, settings));
            }
            return positions;

            bool IsAlike(QuestInfo other) => positions.TrueForAll(position => other.Asks(position.Source.Item));
        }

        /// <summary>Shares the order's value among the goods. What the count formula withholds from one goes to the others.</summary>
        void CountGoods(List<TempItem> positions)
        {
            var sizeSum = SizeOf(positions);
            for (var i = 0; i < positions.Count; i++)
            {
                var position = positions[i];
                if (position.CalculatedPriceTask <= 0)
                    EngineLog.Warning($"The generator {generator} asks for {position.Item.Name}, which has no price.");
                var size = position.Group.Size;
                // The share goes by size: a total of 200, two goods of size 1 and a unit price of
                // 10 give 200 * 1 / (10 * 2) = 10.
                var estimate = AtLeastOne(Math.Round(totalPrice * size / (position.CalculatedPriceTask * sizeSum)));
                Count(position, sizeSum);
                var excess = position.Item.Count - estimate;
                if (Math.Abs(excess) <= CountTolerance)
                    continue;
                // If the formula grants 6 of an estimated 10, the sum of sizes falls from 2 to
                // 1.6, and a second item priced 5 is estimated at 25 instead of 20. A surplus
                // raises the sum and so shrinks the others.
                sizeSum += (float)(size * excess / estimate);
                for (var earlier = i - 1; earlier >= 0; earlier--)
                    Count(positions[earlier], sizeSum);
            }
        }

        /// <summary>
        /// The last list wins, so P is the task price rather than the item's own. r is drawn anew
        /// at each call, so a recount can differ even with the same sum.
        /// </summary>
        void Count(TempItem position, float sizeSum) =>
            position.Item.Count = AtLeastOne(CalculateForItem(settings.TaskItemCount, position.Source.Item, position.Group, arguments,
                [new("PF", totalPrice), new("S", position.Group.Size), new("SF", sizeSum), new("P", position.CalculatedPriceTask), new("r", Dice.Value)]));

        void AddRewards(List<TempItem> positions)
        {
            // Currencies come first because the drop chance depends on the coins.
            var coins = AddCurrencies(positions);
            var chance = (float)Calculate(settings.ItemDropProbability, arguments, [new("P", coins), new("PF", totalPrice)]);
            if (Dice.Value > chance)
                return;
            var drawn = Pick(generator.RewardList.ParseList(settings.RewardWeightFormula, arguments), settings.RewardPositionsMax, settings.RewardSize, []);
            var sizeSum = SizeOf(drawn);
            foreach (var position in drawn)
            {
                var count = CalculateForItem(settings.RewardItemCount, position.Source.Item, position.Group, arguments,
                    [new("PF", totalPrice), new("S", position.Group.Size), new("SF", sizeSum), new("P", position.CalculatedPriceReward), new("RW", unitPriceSum)]);
                // A count of 0.4 is dropped if the setting says so, and otherwise raised to 1.
                if (count >= 1 || !settings.RewardRemoveZeroCountItem)
                    quest.Rewards.Add(new QuestReward(position.Source.Item, Math.Round(AtLeastOne(count)), position.Group.Visibility));
            }
        }

        /// <summary>Returns the coins among them.</summary>
        double AddCurrencies(List<TempItem> positions)
        {
            var coins = 0d;
            foreach (var currency in settings.CurrencyRewards)
            {
                List<Expression.Arg> requested = [new("A", Requested(currency.Type))];
                var amount = 0d;
                foreach (var position in positions)
                    amount += CalculateForItem(currency.PriceFormula, position.Item, position.Group, arguments, requested);
                // Rounding waits until the parts are summed, so small ones add up: three times 0.4
                // pay 1, not 0.
                amount = Math.Round(amount);
                if (currency.Type == Item.Coin)
                    coins = amount;
                if (amount > 0)
                    quest.Rewards.Add(new QuestReward(currency.Type, amount, currency.Visibility));
            }
            return coins;
        }
    }
}
