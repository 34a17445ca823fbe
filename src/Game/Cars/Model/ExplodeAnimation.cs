namespace Corvella.Cars;

/// <summary>
/// The timeline of the exploded view. From time 0 to 1, the owned parts move out, one group after another.
/// </summary>
public sealed class ExplodeAnimation
{
    public List<PartDefinition> partDefinitions { get; } = [];

    public bool hasParts => partDefinitions.Count > 0;

    public void Init(CarModel model)
    {
        IGrouping<int, CarModelPart>[] groups =
        [
            .. model
                .parts.Where(static part => part.partInfo is { isOwned: true, suspendExploding: false })
                .GroupBy(static part => part.partInfo.explodeGroupIndex)
                .OrderByDescending(static group => group.Key),
        ];

        float count = groups.Length;
        partDefinitions.Clear();
        for (int i = 0; i < groups.Length; i++)
        {
            float startTime = i / count;
            float endTime = (i + 1) / count;
            partDefinitions.Add(new PartDefinition(startTime, endTime, groups[i].Key, [.. groups[i]]));
        }
    }

    public void SetTimeTo(float time)
    {
        foreach (PartDefinition group in partDefinitions)
        {
            float nTime = Math.Clamp((time - group.startTime) / (group.endTime - group.startTime), 0, 1);
            foreach (CarModelPart part in group.parts)
            {
                part.SetExplodeOffset(nTime);
            }
        }
    }

    /// <summary>
    /// Returns the time to which the slider moves when the player lets go. No group is halfway out then.
    /// </summary>
    /// <param name="changeDirection">Negative if the player has pulled the slider back.</param>
    public float ClosestFullTime(float time, float changeDirection)
    {
        if (!hasParts)
        {
            return 0;
        }

        // At 2.3, two groups are out, and the third one has moved by 30%.
        float groupsOut = time * partDefinitions.Count;
        float wholeGroupsOut = MathF.Floor(groupsOut);

        // A group that was pulled by this fraction moves on in the same direction.
        float minPull = CarsDB.instance.explosionSettings.minValueWhenSwitch;
        bool wasPulledBack = changeDirection < 0;
        float threshold = wasPulledBack ? 1 - minPull : minPull; // A group that is pulled back starts at 1.
        bool movesOut = groupsOut - wholeGroupsOut > threshold;
        float target = movesOut ? wholeGroupsOut + 1 : wholeGroupsOut;
        return Math.Clamp(target / partDefinitions.Count, 0, 1);
    }

    /// <summary>The parts that move out together, from the start time to the end time.</summary>
    public sealed record PartDefinition(float startTime, float endTime, int sortingGroupIndex, CarModelPart[] parts);
}
