/*
 * Draws a grid that arrives from the server as text, with semicolons between rows and commas
 * between cells. The message fills a temporary matrix of one layer, which the inherited Draw shows
 * at once, without waiting for the room to be ready.
 */
#include "rooms/scene/DrawSmartfoxMatrixGizmos.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/rooms/Matrix.h"
#include "engine/core/Text.h"
#include "protocol/room/RoomUsers.h"

ENGINE_COMPONENT(DrawSmartfoxMatrixGizmos);

void DrawSmartfoxMatrixGizmos::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this, IncomingMatrixState::Id);
}

void DrawSmartfoxMatrixGizmos::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* state = trama.As<IncomingMatrixState>();
    if (!state || !DrawGizmos) return;
    auto rows = engine::Split(state->matrixState, ';');
    const auto width = engine::Split(rows.front(), ',').size();
    // The first row sets the width, and rows of another width are dropped: "1,2;3;4,5" leaves two
    // rows of two cells.
    std::erase_if(rows, [width](auto row) { return engine::Split(row, ',').size() != width; });
    Matrix grid(int(width), int(rows.size()), 1);
    for (int y = 0; y < grid.maxy(); ++y) {
        const auto types = engine::Split(rows[std::size_t(y)], ',');
        for (int x = 0; x < grid.maxx(); ++x) {
            // A cell that is not a number counts as type 0.
            const int type = engine::ParseInt(types[std::size_t(x)]).value_or(0);
            grid.GetNode(x, y, 0)->SetType(static_cast<TileTypes>(type), "");
        }
    }
    Draw(grid);
}
