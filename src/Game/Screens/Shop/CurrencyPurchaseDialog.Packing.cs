using System.Numerics;

namespace Corvella.Screens;

/// <content>Arranges items one after another along a line: the cards on a page, or the amounts on a card.</content>
public sealed partial class CurrencyPurchaseDialog
{
    /// <summary>A group of items of the same size, and their positions after packing.</summary>
    public sealed class PageItemInfo
    {
        /// <summary>The size of each item.</summary>
        public Vector2 space { get; init; }
        public int count { get; init; }

        /// <summary>Groups with a lower rank are packed first.</summary>
        public int rank { get; init; }
        public PageSpace.SpacingInfo spacingInfo { get; init; }

        /// <summary>The items that fit. Packing adds them.</summary>
        public List<PageSpace.FittingResult> results { get; } = [];
    }

    /// <summary>The line along which items are packed.</summary>
    public sealed class PageSpace
    {
        private SpacingInfo spaceInfo;

        /// <summary>The used length of the line.</summary>
        public float occupiedSpace { get; private set; }

        public void Clear() => occupiedSpace = 0;

        public void Init(SpacingInfo spacing) => spaceInfo = spacing;

        /// <summary>Adds an item at the end, if there is enough space.</summary>
        public FittingResult TryToFit(Vector2 space)
        {
            float length = spaceInfo.Along(space) + spaceInfo.Along(spaceInfo.offset);
            float freeSpace = spaceInfo.totalSize - occupiedSpace;
            if (length > freeSpace)
            {
                return new FittingResult(succeeded: false, Vector2.Zero);
            }

            Vector2 middle = spaceInfo.direction * (occupiedSpace + (length / 2));
            occupiedSpace += length;
            return new FittingResult(succeeded: true, middle);
        }

        public void AddGroupOffset() => occupiedSpace += spaceInfo.Along(spaceInfo.groupOffset);

        /// <param name="size">The size of the page; may be infinite along the line.</param>
        /// <param name="offset">The gap between two items.</param>
        /// <param name="groupOffset">The additional gap after each group of items.</param>
        /// <param name="direction">A unit vector along the line.</param>
        public readonly record struct SpacingInfo(Vector2 size, Vector2 offset, Vector2 groupOffset, Vector2 direction)
        {
            public float totalSize => Along(size);

            /// <summary>Returns the width for a horizontal line, the height for a vertical one.</summary>
            public float Along(Vector2 extent) => (extent * direction).Length();
        }

        /// <param name="position">The centre of the item, from the start of the line.</param>
        public sealed record FittingResult(bool succeeded, Vector2 position);
    }

    /// <summary>Packs all items that fit.</summary>
    public class PageConfig
    {
        public PageSpace pageSpace { get; } = new();

        public virtual void Pack(List<PageItemInfo> groups)
        {
            foreach (PageItemInfo group in ClearAndSort(groups))
            {
                Fit(group, group.count);
                pageSpace.AddGroupOffset();
            }
        }

        protected List<PageItemInfo> ClearAndSort(List<PageItemInfo> groups)
        {
            pageSpace.Clear();
            return [.. groups.OrderBy(static group => group.rank)];
        }

        protected void Fit(PageItemInfo group, int maxCount)
        {
            pageSpace.Init(group.spacingInfo);
            while (group.results.Count < Math.Min(group.count, maxCount))
            {
                PageSpace.FittingResult result = pageSpace.TryToFit(group.space);
                if (!result.succeeded)
                {
                    return;
                }

                group.results.Add(result);
            }
        }
    }

    /// <summary>Packs a few large cards, then a few columns of small buttons.</summary>
    public sealed class LimitTypePageConfig : PageConfig
    {
        public int maxBigElements { get; init; }

        /// <summary>The number of columns, not of buttons.</summary>
        public int maxSmallElements { get; init; }

        public override void Pack(List<PageItemInfo> groups)
        {
            List<PageItemInfo> sorted = ClearAndSort(groups);
            Fit(sorted[0], maxBigElements);
            pageSpace.AddGroupOffset();
            Fit(sorted[1], maxSmallElements);
        }
    }
}
