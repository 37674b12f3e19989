/*
 * Builds the shared surface: first the chat and army buttons in the lower corners, then the panels
 * that are built around them, and last the SharedUiBehaviour that holds them for the map screens.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>What both map screens have in their lower corners, and the speech bubble over everything.</summary>
internal static class SharedUiScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var elements = ui.Layer("panels");
        var chat = GameUiScene.Explained(ui.Pinned(Alignment.LowerLeft, elements).Hex(76, 1004, "chat"), "tooltips.chat");
        var army = GameUiScene.Explained(ui.Pinned(Alignment.LowerRight, elements).Hex(1848, 1004, "army", 112), "tooltips.army");
        var armyPanel = ArmyPanelScene.Build(ui, elements, army);
        // Both panels must exist before they can be given to each other, so the links are set
        // after this.
        var chatPanel = Social.ChatScene.Build(ui, elements, chat);
        (armyPanel.ChatPanel, chatPanel.ArmyPanel) = (chatPanel, armyPanel);
        // Without a realm the army button and its panel are hidden, while the chat stays.
        return ui.Scene(new SharedUiBehaviour
        {
            HudElements = [elements],
            HideIfRealmNotCreated = [army.Host, armyPanel.Host],
            ArmyButton = army,
            ChatButton = chat,
            ArmyPanel = armyPanel,
            ChatPanel = chatPanel,
            Tooltip = ui.Tooltip(),
        });
    }
}
